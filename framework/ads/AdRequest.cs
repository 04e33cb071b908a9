namespace Quorin;

/// <summary>What is said to the ad network with each load.</summary>
/// <param name="TestDevices">These get test adverts.</param>
public sealed record AdRequest(IReadOnlyList<string> TestDevices, IReadOnlyDictionary<string, string> Extras)
{
    /// <summary>Collects what all later requests carry.</summary>
    public sealed class Builder
    {
        readonly List<string> testDevices = [];
        readonly Dictionary<string, string> extras = [];

        public void AddTestDevice(string deviceId) => testDevices.Add(deviceId);
        public void AddExtra(string key, string value) => extras[key] = value;
        public AdRequest Build() => new([.. testDevices], new Dictionary<string, string>(extras));
    }
}
