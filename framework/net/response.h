// Server responses: an envelope with encoded output for commands, and one with plain data for lookups.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include "framework/forward.h"
#include "framework/net/return_code.h"
#include "framework/net/session_key.h"
#include "runtime/base/fields.h"
#include "runtime/base/values.h"

namespace Norvane {

// Interface of all response records.
class IResponse {
public:
    virtual ~IResponse() = default;
    virtual int Mode() const = 0;
    virtual Norvane::ReturnCode ReturnCode() const = 0;
    virtual std::string ReturnMsg() const = 0;
    virtual void SetReturnInfo(int code, const std::string& msg) = 0;
};

// Type-erased base of Response<T>.
class AnyResponse {
public:
    FIELDS(returnCode, message, rawOutput)

    int GetCode() const { return returnCode; }
    void SetException(int code, std::string msg);
    std::string ToString() const;

    int returnCode = 0;
    std::string message, rawOutput;
    std::optional<SessionKey> sentWith;  // the key used for the request; the session may have been refreshed since

protected:
    explicit AnyResponse(const rt::Type& record) : record(&record) {}
    bool Decode(int& mode, void* to, IResponse& target);

private:
    const rt::Type* record;
};

template <class T> struct Output {
    int Mode = 0;
    Shared<T> Params;  // never null; default-constructed if the server sent no parameters
};

template <class T> class Response : public AnyResponse {
public:
    Response() : AnyResponse(T::rtType) {}
    // Null without a session, or if the output cannot be decoded (the return code is then 1004).
    Norvane::Output<T>* Output() {
        if (mOutput) return mOutput.get();
        auto fresh = MakeShared<Norvane::Output<T>>();
        fresh->Params = MakeShared<T>();
        if (Decode(fresh->Mode, fresh->Params.get(), *fresh->Params)) mOutput = fresh;
        return mOutput.get();
    }

private:
    Shared<Norvane::Output<T>> mOutput;

public:
    // Unused interface (docs/architecture.md)

    // For responses generated locally.
    void GenerateFakeResponse() { mOutput = MakeShared<Norvane::Output<T>>(0, MakeShared<T>()); }
};

class AnyRestResponse {
public:
    FIELDS(returnCode, returnMessage, returnData)
    virtual ~AnyRestResponse() = default;

    void SetException(int code, std::string msg);
    std::string ToString() const;
    std::string DataType() const;
    virtual void ParseData() = 0;  // throws on a type mismatch

    int returnCode = 0;
    std::string returnMessage;
    rt::RawJson returnData;
    bool secret = false;  // keeps the data out of the log

protected:
    explicit AnyRestResponse(const rt::Type& record) : record(&record) {}
    void Read(void* to, IResponse& target);

private:
    const rt::Type* record;
};

template <class T> class RestResponse : public AnyRestResponse {
public:
    RestResponse() : AnyRestResponse(T::rtType) {}
    T* Output() const { return mOutput.get(); }  // null if parsing failed; the return code is then 0
    void ParseData() override {
        auto fresh = MakeShared<T>();
        Read(fresh.get(), *fresh);
        mOutput = fresh;
    }

private:
    Shared<T> mOutput;
};

}  // namespace Norvane
