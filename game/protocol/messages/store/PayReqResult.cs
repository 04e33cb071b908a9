namespace Varnok.Protocol;

/// <summary>How the server took a receipt.</summary>
public enum PayReqResult { None, NoPrivilege, NoSuchItem, InvalidParameter, StampInvalid, Duplicated, Unknown, OK }
