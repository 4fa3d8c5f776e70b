using Qingshi.Client.Login;
using Qingshi.Client.Tasks;
using Qingshi.Protocol;

namespace Qingshi.Client.Core;

static class ServerModules
{
    /// <summary>Every module of the client, made in this order when the client is made.</summary>
    public static (ModuleId Id, ModuleBase Module)[] Create() =>
    [
        (ModuleId.MODULE_HERO, HeroModule.GetSiongleton()),
        (ModuleId.MODULE_ITEM, ItemModule.GetSiongleton()),
        (ModuleId.MODULE_LOGIN, LoginModule.GetSiongleton()),
        (ModuleId.MODULE_MISC, MiscModule.GetSiongleton()),
    ];
}
