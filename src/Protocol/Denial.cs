namespace Qingshi.Protocol;

/// <summary>Why an account was not opened or entered: the sub id of ECMD_REG_FAILED and ECMD_AUTH_FAILED.</summary>
public enum Denial { Wrong, Taken, Closed, TooOften }
