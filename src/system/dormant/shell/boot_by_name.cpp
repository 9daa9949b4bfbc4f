// Starting the game code through an injected assembly. The running game starts it directly instead.

#include "system/boot/base_widget_boot_up.h"
#include "system/boot/boot_const.h"
#include "system/boot/game_boot_up.h"
#include "system/boot/hot_update_inject_task_actuator.h"

namespace DiroDA {
namespace {

constexpr const char* AssemblyName = InjectAssemblyConst::HotUpdateAssemblyTag.front();
constexpr const char* ClassName = "BaseWidgetModuleBootUp";
constexpr const char* MethodName = "BootUp";

void ReportFailure(std::string_view reason) {
    Log::Error("[{0}][Class Name: {1} ]", reason, ClassName);
}

} // namespace

bool SystemWidgetBootUpActuator::TryBootUpHotUpdateWidgetFromInjectAssembly() {
    const auto assembly = HotUpdateInjectTaskActuator::ObtainHotUpdateAssRef();
    if (!assembly) {
        Log::Error("[Obtain Assembly Fail][AssemblyName: {0} ]", AssemblyName);
        return false;
    }
    HotUpdateInjectTaskActuator::Erase();
    if (!assembly->Classes.contains(ClassName)) {
        ReportFailure("Ref Get BootUp Class Is NULL");
        return false;
    }
    const auto& methods = assembly->Classes.at(ClassName);
    if (!methods.contains(MethodName)) {
        ReportFailure("Ref Get BootUp Method Is NULL");
        return false;
    }
    return Guard(methods.at(MethodName),
                 [](const std::exception&) { ReportFailure("Invoke BootUp Method Has Exception"); });
}

const InjectedAssembly* SystemWidgetBootUpActuator::TryObtainAssembly(std::string_view assemblyTag) {
    static const std::array<InjectedAssembly, 2> linkedIn{{
        {.Name = InjectAssemblyConst::MetaDataAssemblyTag.front()},
        {.Name = AssemblyName, .Classes = {{ClassName, {{MethodName, BaseWidgetModuleBootUp::BootUp}}}}},
    }};
    if (assemblyTag.empty())
        return nullptr;
    for (const InjectedAssembly& assembly : linkedIn) {
        Log::Error("[Search Assembly][AssemblyName: {0} ]", assembly.Name);
        if (assembly.Name.find(assemblyTag) != std::string::npos)
            return &assembly;
    }
    return nullptr;
}

} // namespace DiroDA
