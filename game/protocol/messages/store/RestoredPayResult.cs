namespace Varnok.Protocol;

/// <summary>How the search for undelivered goods ended.</summary>
public enum RestoredPayResult { None, StampServerCommFailed, Duplicated, Unknown, OK, OKWithNoService, PartialOK }
