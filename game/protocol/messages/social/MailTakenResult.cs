namespace Varnok.Protocol;

/// <summary>What happened to a mail that the player wanted to take.</summary>
public enum MailTakenResult { None, Ok, NotExist, Expired }
