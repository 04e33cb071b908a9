namespace Varnok;

/// <summary>One tier of the runway miles.</summary>
public class RunwayMileageRewardItem
{
    /// <summary>A claimed tier has given mannequins.</summary>
    public class MannequinAdded : MessageBase
    {
        public int Count;
    }
}
