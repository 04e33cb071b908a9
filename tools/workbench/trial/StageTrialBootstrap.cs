namespace Workbench;

/// <summary>Starts just enough of the game to play stages, without title, town or server.</summary>
public class StageTrialBootstrap : Bootstrap
{
    public override void InitializeModule()
    {
        TutorialOptions.IsTutorialOn = false;
        VarnokModuleGroup.Initialize();
        if (!GameDB.Initialize()) throw new InvalidDataException("The game's tables can't be read");
        VarnokModuleGroup.Service.Add(new StorageModule<BasicStorage>(), ModulePriority.Default);
        VarnokModuleGroup.Service.Add(new StorageModule<StashStorage>(), ModulePriority.Default);
        VarnokModuleGroup.Service.Add(InventoryModule.OfNewAccount(), ModulePriority.Default);
        VarnokModuleGroup.Service.Add(new SyncReportModule(), ModulePriority.Default);
        VarnokModuleGroup.Service.Add(new SoundModule(), ModulePriority.Default);
        // The music is loaded at once, since the first entrance may end in this frame.
        foreach (var root in SceneManager.ReadAsleep("DefaultSounds")!) EngineObject.Instantiate(root);
    }
}
