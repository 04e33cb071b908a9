namespace Quorin;

/// <summary>The data that is sent to the ad network with each load.</summary>
/// <param name="TestDevices">The devices that get test adverts.</param>
public sealed record AdRequest(IReadOnlyList<string> TestDevices, IReadOnlyDictionary<string, string> Extras)
{
    /// <summary>Collects the data for all later requests.</summary>
    public sealed class Builder
    {
        readonly List<string> testDevices = [];
        readonly Dictionary<string, string> extras = [];

        public void AddTestDevice(string deviceId) => testDevices.Add(deviceId);
        public void AddExtra(string key, string value) => extras[key] = value;
        public AdRequest Build() => new([.. testDevices], new Dictionary<string, string>(extras));
    }
}
