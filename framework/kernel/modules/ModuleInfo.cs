namespace Quorin;

/// <summary>A registered module, as the module manager knows it.</summary>
sealed class ModuleInfo(IModule module, bool isUpdating)
{
    const float SECONDS_BETWEEN_REPORTS = 1;

    float nextReportTime;

    public IModule Module => module;
    public bool IsUpdating => isUpdating;
    public int UpdatePriority { get; set; }
    public ILateUpdate? LateModule { get; } = module as ILateUpdate;
    public int LateUpdatePriority { get; } = (module as ILateUpdate)?.LateUpdatePriority ?? 0;
    public string TypeName { get; } = module.GetType().FullName!;

    /// <summary>Its clean-up has begun; it still works and is found.</summary>
    public bool IsLeaving { get; set; }

    /// <summary>Gone for everybody; the end of the pass takes it off the lists.</summary>
    public bool WaitToRemove { get; set; }

    /// <summary>A module that fails in every frame says so once a second.</summary>
    public void Report(Exception e)
    {
        if (Time.SinceStartup < nextReportTime) return;
        nextReportTime = Time.SinceStartup + SECONDS_BETWEEN_REPORTS;
        EngineConsole.Exception(e);
    }
}
