using System.Collections;

namespace Quorin;

/// <summary>A handler whose method runs as a chore. If one is already running, the <see cref="ChoreScheme"/> decides.</summary>
public sealed class ChoreHandler<T> : HandlerBase<Func<T, IEnumerator>> where T : MessageCore
{
    static readonly string INTERNAL_NAME = "created from " + typeof(T).Name + " message";

    readonly List<Chore> chores = [];

    public override bool Handle(MessageCore msg)
    {
        var scheme = Desc.Scheme;
        if (scheme is ChoreScheme.Single or ChoreScheme.SingleManaged && chores.Exists(chore => chore.IsExecuting)) return false;
        if (scheme is ChoreScheme.SingleReboot or ChoreScheme.SingleRebootManaged) CancelChores();

        chores.RemoveAll(chore => !chore.IsExecuting);
        var chore = Chore.Create(Handler((T)msg));
        chore.InternalName = INTERNAL_NAME;
        if (scheme != ChoreScheme.Multiple) chores.Add(chore);
        if (msg is RequestBase request) ReplyIfItFails(chore, request);
        chore.Execute();
        return false;
    }

    public override void Cleanup()
    {
        if (Desc.Scheme is ChoreScheme.SingleManaged or ChoreScheme.SingleRebootManaged or ChoreScheme.MultipleManaged) CancelChores();
        chores.Clear();
        base.Cleanup();
    }

    public override string Dump() => $"{base.Dump()} / {Desc.Scheme}";

    static void ReplyIfItFails(Chore chore, RequestBase request) => chore.OnFinished = ended =>
    {
        if (ended.HasFailed) request.ReplyUnlessReplied();
    };

    /// <summary>Cancels all chores. Each leaves the list first, because its cancellation may lead back here.</summary>
    void CancelChores()
    {
        while (chores.Count > 0)
        {
            var chore = chores[0];
            chores.RemoveAt(0);
            chore.Cancel();
        }
    }
}
