namespace Quorin;

/// <summary>Logs the exceptions of an object that is called in every frame, each of them only once a second.</summary>
struct FrameProblems
{
    const float SECONDS_BETWEEN_REPORTS = 1;

    /// <summary>Where the exceptions of this second were thrown. Their messages may differ in every frame.</summary>
    HashSet<string>? reported;
    float endOfSecond;

    public void Report(Exception e)
    {
        reported ??= [];
        if (Time.SinceStartup >= endOfSecond)
        {
            reported.Clear();
            endOfSecond = Time.SinceStartup + SECONDS_BETWEEN_REPORTS;
        }
        if (reported.Add(e.GetType() + e.StackTrace)) EngineConsole.Exception(e);
    }
}
