namespace Varnok;

/// <summary>Reports how far a new player has come, to the platform and to the analytics.</summary>
public class Funnel : Module
{
    [Injection] readonly LuskModule luskModule = null!;

    public static void Send(string name, Dictionary<string, object>? data = null)
    {
        GameSystem.FindModule<Funnel>()?.luskModule.SendFunnel(name);
        ITrackingService.Current?.CustomEvent("Funnel_" + name, data);
    }
}
