#pragma once

#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "base/TemporaryFolder.hpp"

#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <string>

/// The stand-in for the web service, as a process that speaks HTTP. The test program must define SERVICE_PROGRAM.
class StandInProcess {
public:
    StandInProcess() {
        const std::string command = "echo $$; exec '" SERVICE_PROGRAM "' --home '" + _home.path().string()
            + "' --parent " + std::to_string(getpid());
        _output = popen(command.c_str(), "r");
        _id = parseInt(readLine());
        address = readLine();
    }
    ~StandInProcess() {
        if (_id > 0) kill(_id, SIGTERM);
        pclose(_output);
    }

    std::string address;

private:
    std::string readLine() {
        char line[200] {};
        return std::fgets(line, sizeof line, _output) ? trim(line) : "";
    }

    TemporaryFolder _home;
    FILE* _output = nullptr;
    int _id = 0;
};
