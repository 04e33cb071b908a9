namespace Varnok;

/// <summary>The butterfly hunt with its ranking.</summary>
public class ButterflyCollectingEventModule : Module
{
    /// <summary>Adds the butterflies of a won main stage to the hunt.</summary>
    public class AddButterflyQuery : QueryBase
    {
        public int Count;
    }

    /// <summary>No hunt is scheduled yet.</summary>
    public bool IsEventInProgress() => false;
}
