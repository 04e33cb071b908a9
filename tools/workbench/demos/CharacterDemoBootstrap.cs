/*
 * Sets up the module service in steps: first the storages, then the tables and the language, and
 * last the modules for characters and their surroundings. Keep this order when adding a module, so
 * that it finds storages and tables ready.
 */
namespace Workbench;

/// <summary>Starts only the modules that dressed characters need, for scenes that show nothing else.</summary>
public class CharacterDemoBootstrap : Bootstrap
{
    public override void InitializeModule()
    {
        VarnokModuleGroup.Initialize();
        IModule[] storages = [new StorageModule<BasicStorage>(), new StorageModule<CostumeStorage>(), new StorageModule<StoryStorage>(), new StorageModule<StashStorage>()];
        foreach (var storage in storages) VarnokModuleGroup.Service.Add(storage, ModulePriority.Default);

        // Stops the start here, before any module of the second group is created without tables.
        if (!GameData.Load()) throw new InvalidDataException("The tables of the game cannot be read");
        I18N.ChangeLanguage(LangCode.EN);

        IModule[] modules =
        [
            InventoryModule.OfNewAccount(), new SyncReportModule(), new StageProgressModule(), new DialogModule(), new RigModule(),
            new UICharacterManager()
        ];
        foreach (var module in modules) VarnokModuleGroup.Service.Add(module, ModulePriority.Default);
    }
}
