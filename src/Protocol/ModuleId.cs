namespace Qingshi.Protocol;

/// <summary>The server modules: the second byte of a command's number.</summary>
public enum ModuleId
{
    MODULESTART = 0,
    MODULE_LOGIN = 1,
    MODULE_STUB = 2,
    MODULE_STORE = 3,
    MODULE_HERO = 4,
    MODULE_FIGHT = 5,
    MODULE_ITEM = 6,
    MODULE_FRIEND = 7,
    MODULE_BATTLE = 8,
    MODULE_ARENA = 9,
    MODULE_WAR = 10,
    MODULE_CHAT = 11,
    MODULE_ACTIVITY = 241,
    MODULE_MISC = 255,
    MODULE_END = 256,
}
