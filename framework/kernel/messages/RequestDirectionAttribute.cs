namespace Quorin;

public enum RequestDirection { Request = 1, Reply = 2, Both = 3 }

/// <summary>Says who fills a field of a request or query. Fields without such a mark are filled by the sender.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class RequestDirectionAttribute(RequestDirection direction) : Attribute
{
    public RequestDirection Direction => direction;
}

public sealed class RequestAttribute() : RequestDirectionAttribute(RequestDirection.Request);
public sealed class ReplyAttribute() : RequestDirectionAttribute(RequestDirection.Reply);
public sealed class RequestReplyAttribute() : RequestDirectionAttribute(RequestDirection.Both);
public sealed class QueryRequestAttribute() : RequestDirectionAttribute(RequestDirection.Request);
public sealed class QueryReplyAttribute() : RequestDirectionAttribute(RequestDirection.Reply);
public sealed class QueryRequestReplyAttribute() : RequestDirectionAttribute(RequestDirection.Both);
