// Runs third-party peers in tests, since our own client and server could share a bug.
#pragma once
#include <csignal>
#include <cstdio>
#include <string>

namespace rt {

// The system Python, with the packages from tools/packages.txt.
inline const std::string python = "/usr/bin/python3 tools/peers/";

class Peer {
public:
    explicit Peer(const std::string& command) : output(popen(("exec " + command).c_str(), "r")) {}
    ~Peer() {
        if (output) pclose(output);
    }
    Peer(const Peer&) = delete;

    std::string Word() {
        char word[200] = "";
        return std::fscanf(output, "%199s", word) == 1 ? word : "";
    }
    std::string Rest() {
        std::string text;
        for (int c; (c = std::getc(output)) != EOF;) text += char(c);
        return text;
    }

private:
    std::FILE* output;
};

}  // namespace rt
