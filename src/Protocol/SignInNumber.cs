namespace Qingshi.Protocol;

/// <summary>The second parameter of CCMD_ROLE_AUTH: the number of the chosen game server, times the step, and the account's id.</summary>
public static class SignInNumber
{
    public const int SerialStep = 100_000;

    public static bool HasServer(uint number) => number >= SerialStep;
}
