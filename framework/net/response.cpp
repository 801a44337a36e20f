/*
 * Turns the server's envelopes into typed records. The templates in the header pass an empty
 * record down as an untyped pointer together with its runtime type, and the code here fills it by
 * reflection. Command output is decrypted and parsed when Output is first called, whereas lookup
 * data is parsed by ParseData. Failures are stored in the envelope's own code and message.
 */
#include "framework/net/response.h"

#include "framework/net/background_requests.h"
#include "framework/net/log_text.h"
#include "framework/net/network_manager_helper.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace Norvane {

using namespace rt;

REGISTER(AnyResponse)
REGISTER(AnyRestResponse)

namespace {

struct DecodedOutput {
    FIELDS(Mode, Params)
    int Mode = 0;
    RawJson Params;
};
REGISTER(DecodedOutput)

bool IsGiven(const RawJson& json) { return !json.text.empty() && json.text != "null"; }

}  // namespace

void AnyResponse::SetException(int code, std::string msg) {
    returnCode = code;
    message = std::move(msg);
}

std::string AnyResponse::ToString() const { return "Response<" + std::string(record->name) + ">"; }

bool AnyResponse::Decode(int& mode, void* to, IResponse& target) {
    // The key must exist even when keylen is 0 and decryption does not use it. The return code is
    // left as the server sent it.
    if (auto& login = NetworkManagerHelper::AuthInfo; !login || !login->key) {
        LogError("<b>" + ToString() + "</b>\nKey for decrypt doesn't exist.");
        return false;
    }
    try {
        auto text = NetworkManagerHelper::Decrypt(rawOutput, sentWith);
        LogInfo("<b>" + ToString() + "</b>\n" + Shortened(text));
        DecodedOutput output;
        FromJson(text, output, "output");
        mode = output.Mode;
        if (!IsGiven(output.Params)) return true;  // the record's return code stays unset
        ReadJson(output.Params.text, "Params", *record, to, nullptr, Nulls::Dropped);
    } catch (const std::exception& e) {
        std::string error = std::string("Parse Data Error -->\n") + e.what();
        Log(BackgroundRequests::FailureLevel(), "<b>" + ToString() + "</b>\n" + error);
        SetException(int(EReturnCodeCommon::AUTH_SESSION_FAILED), error);
        // True makes Output keep the record and return it. False makes it return null, and the
        // next call decodes again.
        return BackgroundRequests::AreSent();  // with an empty record, which reports the failure to the caller
    }
    // Set after the fields have been read, so the envelope's code and message have the last word.
    target.SetReturnInfo(returnCode, message);
    return true;
}

void AnyRestResponse::SetException(int code, std::string msg) {
    returnCode = code;
    returnMessage = std::move(msg);
}

std::string AnyRestResponse::DataType() const { return record->name; }
std::string AnyRestResponse::ToString() const { return "RestResponse<" + DataType() + ">"; }

void AnyRestResponse::Read(void* to, IResponse& target) try {
    if (IsGiven(returnData)) {
        if (!secret) LogInfo("<b>" + ToString() + "</b>\n" + returnData.text);
        ReadJson(returnData.text, "returnData", *record, to, nullptr, Nulls::Dropped);
    }
    // Reached without data too, so a lookup answered with null still yields a record with the
    // server's code.
    target.SetReturnInfo(returnCode, returnMessage);
} catch (const std::exception& e) {
    std::string error = std::string("Parse Data Error -->\n") + e.what();
    LogError("<b>" + ToString() + "</b>\n" + error);
    SetException(int(EReturnCodeCommon::NETWORK_ERROR), error);
    // The exception keeps ParseData from storing the half-read record, so Output stays null.
    throw;
}

}  // namespace Norvane
