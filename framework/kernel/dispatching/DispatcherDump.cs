using System.Text;

namespace Quorin;

/// <summary>Prints the handlers of a dispatcher, for debugging. Only for the dispatcher's own thread.</summary>
public static class DispatcherDump
{
    const int INDENT = 2;

    public static string DumpHandler(Dispatcher d)
    {
        var sb = new StringBuilder($"Dispatcher.DumpHandler(): TypeCount: {d.TypeToGroup.Count}\n");
        foreach (var (type, group) in d.TypeToGroup) Dump(group, sb.Append($"Type: {type.Name}\n"), INDENT);
        return sb.ToString();
    }

    public static string DumpHandler(Dispatcher d, Type type) => DumpGroup(d, type, (group, sb) => Dump(group, sb, indent: 0));

    /// <param name="filter">Null for the handlers without a filter.</param>
    public static string DumpHandler(Dispatcher d, Type type, object? filter) => DumpGroup(d, type, (group, sb) => Dump(group, sb, INDENT, filter));

    /// <summary>Prints the handlers of all filters. Those without a filter count as one more, and come last.</summary>
    public static void Dump(IHandlerGroup group, StringBuilder sb, int indent)
    {
        var filters = new List<object>();
        group.GetFilters(filters);
        sb.Append(' ', indent).Append($"FilterCount: {filters.Count + 1}\n");
        foreach (var filter in filters) Dump(group, sb, indent, filter);
        Dump(group, sb, indent, filter: null);
    }

    public static void Dump(IHandlerGroup group, StringBuilder sb, int indent, object? filter)
    {
        var handlers = group.GetHandlerList(filter);
        sb.Append(' ', indent).Append($"Filter: {filter ?? "null"}, HandlerCount: {handlers.Count}\n");
        foreach (var handler in handlers) sb.Append(' ', indent + INDENT).Append(handler.Dump()).Append('\n');
    }

    static string DumpGroup(Dispatcher d, Type type, Action<IHandlerGroup, StringBuilder> dump)
    {
        var sb = new StringBuilder($"Dispatcher.DumpHandler(): Type: {type.FullName}\n");
        if (d.TypeToGroup.TryGetValue(type, out var group)) dump(group, sb);
        else sb.Append(' ', INDENT).Append("No Handlers at all\n");
        return sb.ToString();
    }
}
