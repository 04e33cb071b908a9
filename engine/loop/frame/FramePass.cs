namespace Engine;

/// <summary>
/// The components that one callback reaches, sorted by run order and then by when they were enabled.
/// A component that is enabled during a pass joins the next one; one that is switched off is skipped at once.
/// </summary>
internal sealed class FramePass(Callbacks callback, Action<ScriptComponent> call)
{
    /// <summary>A component in the list. It counts only until it is switched off, which changes the component's stamp.</summary>
    readonly record struct Member(ScriptComponent Component, int Stamp, int Order)
    {
        public bool Holds => Component.EnableStamp == Stamp;
    }

    readonly List<Member> members = [], joining = [];
    bool someLeft;

    public Callbacks Callback => callback;
    public bool HasMembers => members.Count > 0 || joining.Count > 0;

    public void Add(ScriptComponent component) => joining.Add(new(component, component.EnableStamp, component.Kind.Order));
    public void Leave() => someLeft = true;

    public void Run()
    {
        TakeIn();
        Call();
    }

    /// <summary>Calls all components and then removes them, for callbacks that each gets only once.</summary>
    public void RunOnce()
    {
        TakeIn();
        Call();
        members.Clear();
    }

    /// <summary>Removes components that were switched off, so that a callback that seldom comes doesn't keep them in memory.</summary>
    public void LetGo()
    {
        if (someLeft) TakeIn();
    }

    public void Clear()
    {
        members.Clear();
        joining.Clear();
    }

    void Call()
    {
        for (var i = 0; i < members.Count;)
            try
            {
                for (; i < members.Count; i++)
                    if (members[i].Holds)
                        call(members[i].Component);
            }
            catch (Exception exception)
            {
                EngineConsole.Exception(exception);
                i++;
            }
    }

    void TakeIn()
    {
        if (someLeft)
        {
            members.RemoveAll(static member => !member.Holds);
            someLeft = false;
        }
        if (joining.Count == 0) return;
        foreach (var member in joining)
            if (member.Holds)
                members.Insert(PlaceFor(member.Order), member);
        joining.Clear();
    }

    /// <summary>The place behind all components of the same order.</summary>
    int PlaceFor(int order)
    {
        var (low, high) = (0, members.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (members[middle].Order <= order) low = middle + 1;
            else high = middle;
        }
        return low;
    }
}
