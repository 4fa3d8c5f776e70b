namespace Qingshi.Protocol;

/// <summary>Why the server sends a player back to the login, as the sub id of ECMD_LOGOUT_MSG; 0 is his own wish.</summary>
public static class LogoutReason
{
    public const int SignedInElsewhere = 1;
}
