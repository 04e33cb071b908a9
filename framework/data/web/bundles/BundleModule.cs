namespace Quorin;

/// <summary>Assets and scenes in archives that are opened while somebody holds them ("settles" them).</summary>
public abstract partial class BundleModule : Module
{
    /// <summary>Below the folder of saves; set before <see cref="Initialize"/>.</summary>
    public string BasePath { get; set; } = "";
    public string BaseFullPath => EnginePath.PlatformCombine(EnginePath.StoragePathBase, BasePath);

    public abstract bool IsInitialized { get; }
    public abstract bool IsEmulMode { get; }
    public abstract List<string> BundleNames { get; }
    public abstract List<string> Variants { get; }

    /// <summary>Returns at once; <see cref="Initialized"/> tells how it went.</summary>
    public abstract void Initialize();

    /// <summary>These four answer only for a bundle that is open.</summary>
    public abstract T? LoadAsset<T>(string bundleName, string assetName) where T : class;
    public abstract bool LoadScene(string bundleName, string sceneName, bool additive);
    public abstract string[]? ListAssetNames(string bundleName);
    public abstract string[]? ListScenePaths(string bundleName);

    public abstract bool SettleBundleAsync(string bundleName);
    public abstract bool UnsettleBundle(string bundleName);
    public abstract bool IsBundleOnMemory(string bundleName);
    public abstract string DumpString();

    public static BundleModule Create() => EditorOnlyVariables.UseAssetBundleEmulation ? new EmulBundleModule() : new AssetBundleModule();

    /// <summary>The folder of bundles for this platform, and the name of their manifest.</summary>
    public static string PlatformString() => "Android";
}
