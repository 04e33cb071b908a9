namespace Varnok;

/// <summary>Marks how far a player has come. Nobody collects that yet, so each step is a line of the log.</summary>
public class Funnel : Module
{
    public static void Send(string name, Dictionary<string, object>? data = null) => LogSystem.Info("FUNNEL: " + name);
}
