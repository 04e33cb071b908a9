namespace Varnok.Protocol;

/// <summary>What has become of an account.</summary>
public enum AccountState { Active, Suspended, Deleted }
