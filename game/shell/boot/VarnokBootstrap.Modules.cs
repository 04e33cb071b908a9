/*
 * Fills the two groups of modules that VarnokModuleGroup keeps for the whole run. InitializeModule
 * defines the groups, then calls ConfigureKorbaServiceModules for the framework's services and
 * ConfigureVarnokServiceModules for the game's. The latter works in steps that build on each
 * other: the saves are loaded before the network step reads the language from them, and the game
 * data before the logic modules are made. Settings such as DebugMenu and PersonalDev add modules
 * for developers, so the configuration must be loaded beforehand.
 */
namespace Varnok;

// Registers the modules that live as long as the program, in the order in which they are updated.
public partial class VarnokBootstrap
{
    /// <summary>The modules that connect the game to the program's services. They are registered first and removed last.</summary>
    public static Func<IModule[]> OutsideModules { get; set; } = () => [];

    /// <summary>
    /// VarnokModuleGroup.Service is only set by VarnokModuleGroup.Initialize, so that must have run
    /// before the first call.
    /// </summary>
    static void Add(IModule module, ModulePriority priority = ModulePriority.Default) => VarnokModuleGroup.Service.Add(module, priority);

    static void ConfigureKorbaServiceModules()
    {
        var input = new InputModule();
        // The loop includes F12 and relies on the codes from F1 to F12 being consecutive.
        for (var key = KeyCode.F1; key <= KeyCode.F12; key++) input.RegisterKey(key);
        input.RegisterKey(KeyCode.Escape);
        VarnokModuleGroup.KorbaService.Add(input, ModulePriority.Early);

        // BuiltInDevCommandModule is registered whatever DebugMenu says; that setting switches the
        // command manager itself, in ConfigureDebugEnvironment.
        IModule[] modules =
        [
            new FileLoadModule(),
            new SceneLoadModule(),
            new FpsModule(),
            new HttpModule(),
            new DLCModule(),
            BundleModule.Create(),
            new BuiltInDevCommandModule(),
        ];
        foreach (var module in modules) VarnokModuleGroup.KorbaService.Add(module, ModulePriority.Default);
        if (GameSystem.IsConfigOn("DebugMenu")) GameSystem.RegisterModule(new AniGifModule(), null, ModulePriority.Default);
    }

    static void ConfigureVarnokServiceModules()
    {
        // The function is called here and not kept, so OutsideModules must be assigned before
        // InitializeModule runs. A later assignment adds nothing.
        foreach (var module in OutsideModules()) Add(module);
        ConfigureInputModules();
        ConfigureDevModules();
        ConfigureNetworkModules();
        ConfigureViewModules();
        ConfigureLogicModules();
        if (GameSystem.IsConfigOn("PersonalDev")) PersonalDev.RegisterDevModule();
    }

    /// <summary>Registers input, error reports and saves. Each storage loads its file here, so all later modules can read it.</summary>
    static void ConfigureInputModules()
    {
        // Takes the same priority as the InputModule in the other group, while the rest of this
        // step uses Default.
        Add(JoystickConfig.CreateModule(), ModulePriority.Early);
        Add(new HapticModule());
        Add(new TroubleModule());
        Add(new StorageModule<BasicStorage>());
        Add(new StorageModule<CostumeStorage>());
        Add(new StorageModule<StoryStorage>());
        Add(new StorageModule<StashStorage>());
        Add(new StorageModule<SyncStorage>());
    }

    static void ConfigureDevModules()
    {
        // DebugMenu rules over the whole step: without it, EnableEditorCommandClient has no effect
        // either.
        if (!GameSystem.IsConfigOn("DebugMenu")) return;
        GameSystem.RequireModule<SlackModule>(isResident: true);

        var host = GameSystem.Config["BuildHostIP"];
        // The command client needs three things at once: its setting, a program running outside
        // the editor, and an address in BuildHostIP. If one is lacking, the step ends here with
        // only the SlackModule required.
        if (!GameSystem.IsConfigOn("EnableEditorCommandClient") || EnginePlatform.IsEditor || string.IsNullOrEmpty(host)) return;
        MessageLogOutput.Register();
        var client = new EditorCommandClient();
        GameSystem.RegisterModule(client, null, ModulePriority.Default);
        client.Open(host, EditorCommandProtocol.DEFAULT_PORT);
    }

    static void ConfigureNetworkModules()
    {
        var lusk = new LuskModule { PushSenderId = AppKey.PUSH_PUSH_SENDER_ID, AllowGuest = EnginePlatform.IsIOS, AllowPushService = true };
        Add(lusk);
        Add(new HvAdsModule());
        // The language comes from the save and not from I18N, because ApplySavedLanguage switches
        // I18N only in the last step. This works because ConfigureInputModules has already loaded
        // BasicStorage.
        lusk.SetLocale(I18N.GetQoLocale(BasicStorage.GetLangCode()));
        Add(new SnsImageDownloader());
        // Upper and lower case count in the setting TSELog, so it must be spelled like the member
        // of LogLevel.
        Add(new TSEModule { TseLogLevel = StringConv.ToEnum(GameSystem.Config["TSELog"], TindralServerEngine.LogLevel.Warning, ignoreCase: false) });

        IModule[] modules =
        [
            new ServerModule(),
            new ConnectionModule(),
            new TimeModule(),
            new Heart(),
            new BatteryPack(),
            new InfiniteBooster(),
            new InventoryModule(),
            new MailModule(),
            new StageProgressModule(),
            new AttendanceModule(),
            new SyncReportModule(),
            new SyncBackupModule(),
            new LogoutModule(),
            new EventScheduleModule(),
            new EventManagerModule(),
            new NonstopEventDataManager(),
            new TailorClassEventModule(),
            new SpecialCostumeEventModule(),
        ];
        foreach (var module in modules) Add(module);

        // These go through GameSystem and not through Add, so they are not put into
        // VarnokModuleGroup.Service here.
        if (GameSystem.IsConfigOn("DebugMenu"))
        {
            GameSystem.RegisterModule(new ServerDevModule(), null, ModulePriority.Default);
            GameSystem.RegisterModule(new DevEnvironmentModule(), null, ModulePriority.Default);
        }

        Add(new AnalyticsController());
        Add(new Funnel());
        Add(new BillingModule());
        Add(new PromotionModule());
    }

    static void ConfigureViewModules()
    {
        IModule[] modules =
        [
            new InputBlockModule(),
            new TransitionModule(),
            new LogCanvasController(),
            new NotificationModule(),
            new DialogModule(),
            new GrayScaleEffector(),
            new SoundModule(),
            new SKAnimationAssistantModule(),
        ];
        foreach (var module in modules) Add(module);

        // The setting UseTestAd decides between test adverts and real ones, independently of
        // DebugMenu.
        var ads = new AdMobModule
        {
            AppIdForAdMob = AppKey.ADMOB_APP_ID,
            EnableTestMode = GameSystem.IsConfigOn("UseTestAd"),
            UseInterstitialAd = true,
            UseRewardBasedVideoAd = true,
        };
        Add(ads);
        // T is AdMob's content rating for teenagers, which limits the adverts that may be served.
        ads.Builder.AddExtra("max_ad_content_rating", "T");
    }

    static void ConfigureLogicModules()
    {
        // A failed load throws and so breaks off the start before the language is switched and
        // before any module below exists. The modules of the earlier steps are constructed before
        // this load, so their constructors must not count on it.
        if (!GameData.Load()) throw new InvalidDataException("DB를 로드하는데 실패하였습니다.");
        ApplySavedLanguage();

        // AppStateModule comes last because it goes on to the loading screen. A new module that
        // this screen relies on belongs above it.
        IModule[] modules =
        [
            new QuestGroupModule(),
            new StageAdjustModule(),
            new SpecialOfferModule(),
            new Scouter(),
            new LocalPushModule(),
            new BackKeyModule(),
            new SafeAreaController(),
            new ScreenRescue(),
            new AppStateModule(),
        ];
        foreach (var module in modules) Add(module);
    }

    /// <summary>Switches to the saved language and tells all texts, even when it is the same, as they show only ids until then.</summary>
    static void ApplySavedLanguage()
    {
        var code = BasicStorage.GetLangCode();
        if (code == I18N.Code) new I18N.LanguageChanged().Dispatch();
        else I18N.ChangeLanguage(code);
    }
}
