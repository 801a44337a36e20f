// What the servers answer: to commands an envelope with an encoded output, to lookups one with plain data.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include "framework/net/return_code.h"
#include "framework/net/session_key.h"
#include "runtime/base/fields.h"
#include "runtime/base/values.h"

namespace Norvane {

// What every reply record offers.
class IResponse {
public:
    virtual ~IResponse() = default;
    virtual int Mode() const = 0;
    virtual Norvane::ReturnCode ReturnCode() const = 0;
    virtual std::string ReturnMsg() const = 0;
    virtual void SetReturnInfo(int code, const std::string& msg) = 0;
};

// A response of which only the record's type is known.
class AnyResponse {
public:
    FIELDS(returnCode, message, rawOutput)

    int GetCode() const { return returnCode; }
    void SetException(int code, std::string msg);
    std::string ToString() const;

    int returnCode = 0;
    std::string message, rawOutput;
    std::optional<SessionKey> sentWith;  // the command's own key; the login may have been renewed since

protected:
    explicit AnyResponse(const rt::Type& record) : record(&record) {}
    bool Decode(int& mode, void* to, IResponse& answer);

private:
    std::string DecodeText() const;
    const rt::Type* record;
};

template <class T> struct Output {
    int Mode = 0;
    Shared<T> Params;  // always there; without anything in it if the server sent nothing
};

template <class T> class Response : public AnyResponse {
public:
    Response() : AnyResponse(T::rtType) {}
    // None if there is no login or the output cannot be read; then the return code is 1004.
    Norvane::Output<T>* Output() {
        if (mOutput) return mOutput.get();
        auto fresh = MakeShared<Norvane::Output<T>>();
        fresh->Params = MakeShared<T>();
        if (Decode(fresh->Mode, fresh->Params.get(), *fresh->Params)) mOutput = fresh;
        return mOutput.get();
    }
    // For answers that are made on the device.
    void GenerateFakeResponse() { mOutput = MakeShared<Norvane::Output<T>>(0, MakeShared<T>()); }

private:
    Shared<Norvane::Output<T>> mOutput;
};

class AnyRestResponse {
public:
    FIELDS(returnCode, returnMessage, returnData)
    virtual ~AnyRestResponse() = default;

    void SetException(int code, std::string msg);
    std::string ToString() const;
    std::string DataType() const;
    virtual void ParseData() = 0;  // throws if it does not fit

    int returnCode = 0;
    std::string returnMessage;
    rt::RawJson returnData;
    bool secret = false;  // no log shows the data

protected:
    explicit AnyRestResponse(const rt::Type& record) : record(&record) {}
    void Read(void* to, IResponse& answer);

private:
    const rt::Type* record;
};

template <class T> class RestResponse : public AnyRestResponse {
public:
    RestResponse() : AnyRestResponse(T::rtType) {}
    T* Output() const { return mOutput.get(); }  // none if the data did not fit; then the return code is 0
    void ParseData() override {
        auto fresh = MakeShared<T>();
        Read(fresh.get(), *fresh);
        mOutput = fresh;
    }

private:
    Shared<T> mOutput;
};

}  // namespace Norvane
