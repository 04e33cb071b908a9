namespace Quorin;

public sealed partial class ModuleManager
{
    /// <summary>What the manager keeps about a registered module.</summary>
    public sealed class ModuleInfo(IModule module, int priority, bool isUpdating)
    {
        FrameProblems problems;

        public IModule Module => module;
        public bool IsUpdating => isUpdating;
        public int UpdatePriority => priority;
        public ILateUpdate? LateModule { get; } = module as ILateUpdate;
        public bool IsLateUpdating => LateModule != null;
        public int LateUpdatePriority { get; } = (module as ILateUpdate)?.LateUpdatePriority ?? 0;
        public string ModuleName => module.GetType().Name;
        public string TypeName => module.GetType().FullName!;

        /// <summary>True when the module's clean-up has begun. It still works and can be found.</summary>
        public bool IsLeaving { get; internal set; }

        /// <summary>True when the module is cleaned up. It is not called or found any more, and is removed after the pass.</summary>
        public bool WaitToRemove { get; internal set; }

        internal void Report(Exception e) => problems.Report(e);
    }
}
