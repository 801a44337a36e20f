// A game command on its way out.
#pragma once
#include <string>
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace Norvane {

// Under the keys "0", "1", ... in the order in which they were set.
using CommandParams = rt::OrderedMap<std::string, rt::RawJson>;

// What every command record offers.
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
    std::string ToString() const;  // {"mode":910601,"params":{"0":7}}

private:
    int mode;
    CommandParams parameters;
};

}  // namespace Norvane
