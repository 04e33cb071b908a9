namespace Varnok.Protocol;

/// <summary>The network that an account is tied to.</summary>
public enum AccountLink { None, Google, Facebook, Guest }
