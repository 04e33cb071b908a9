namespace Varnok.Protocol;

/// <summary>What became of one mail that was to be taken.</summary>
public enum MailTakenResult { None, Ok, NotExist, Expired }
