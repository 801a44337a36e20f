// An outgoing game command.
#pragma once
#include <string>
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace Norvane {

// Keyed "0", "1", ... in the order in which they were set.
using CommandParams = rt::OrderedMap<std::string, rt::RawJson>;

// Interface of all command records.
class IRequest {
public:
    virtual ~IRequest() = default;
    virtual int Mode() const = 0;  // the command's number
    virtual const CommandParams& Params() const = 0;
};

class Request {
public:
    explicit Request(const IRequest& command) : mode(command.Mode()), parameters(command.Params()) {}
    int Mode() const { return mode; }
    const CommandParams& Params() const { return parameters; }
    CommandParams ToPack() const;
    std::string ToString() const;  // {"mode":910601,"params":{"0":7}}

private:
    static constexpr const char *MODE = "mode", *PARAMS = "params";

    int mode;
    CommandParams parameters;
};

}  // namespace Norvane
