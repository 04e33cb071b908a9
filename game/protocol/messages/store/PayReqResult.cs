namespace Varnok.Protocol;

/// <summary>The server's answer to a receipt.</summary>
public enum PayReqResult { None, NoPrivilege, NoSuchItem, InvalidParameter, StampInvalid, Duplicated, Unknown, OK }
