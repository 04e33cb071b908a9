namespace Quorin;

public sealed partial class ModuleManager
{
    /// <summary>A registered module, as the manager knows it.</summary>
    public sealed class ModuleInfo(IModule module, int priority, bool isUpdating)
    {
        const float SECONDS_BETWEEN_REPORTS = 1;

        float nextReportTime;

        public IModule Module => module;
        public bool IsUpdating => isUpdating;
        public int UpdatePriority => priority;
        public ILateUpdate? LateModule { get; } = module as ILateUpdate;
        public bool IsLateUpdating => LateModule != null;
        public int LateUpdatePriority { get; } = (module as ILateUpdate)?.LateUpdatePriority ?? 0;
        public string ModuleName => module.GetType().Name;
        public string TypeName => module.GetType().FullName!;

        /// <summary>Its clean-up has begun; it still works and is found.</summary>
        public bool IsLeaving { get; internal set; }

        /// <summary>Gone for everybody; the end of the pass takes it off the lists.</summary>
        public bool WaitToRemove { get; internal set; }

        /// <summary>A module that fails in every frame says so once a second.</summary>
        internal void Report(Exception e)
        {
            if (Time.SinceStartup < nextReportTime) return;
            nextReportTime = Time.SinceStartup + SECONDS_BETWEEN_REPORTS;
            EngineConsole.Exception(e);
        }
    }
}
