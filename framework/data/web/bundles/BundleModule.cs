namespace Quorin;

/// <summary>Loads assets and scenes from archives. To "settle" an archive means to hold it, so that it stays open.</summary>
public abstract partial class BundleModule : Module
{
    /// <summary>The folder of the bundles, below the folder of saves. To be set before <see cref="Initialize"/>.</summary>
    public string BasePath { get; set; } = "";
    public string BaseFullPath => EnginePath.PlatformCombine(EnginePath.StoragePathBase, BasePath);

    public abstract bool IsInitialized { get; }
    public abstract bool IsEmulMode { get; }
    public abstract List<string> BundleNames { get; }
    public abstract List<string> Variants { get; }

    /// <summary>Starts the module. <see cref="Initialized"/> is sent when that has succeeded or failed.</summary>
    public abstract void Initialize();

    /// <summary>Loads an asset. This and the next three methods work only for a bundle that is open.</summary>
    public abstract T? LoadAsset<T>(string bundleName, string assetName) where T : class;
    public abstract bool LoadScene(string bundleName, string sceneName, bool additive);
    public abstract string[]? ListAssetNames(string bundleName);
    public abstract string[]? ListScenePaths(string bundleName);

    public abstract bool SettleBundleAsync(string bundleName);
    public abstract bool UnsettleBundle(string bundleName);
    public abstract bool IsBundleOnMemory(string bundleName);
    public abstract string DumpString();

    public static BundleModule Create() => EditorOnlyVariables.UseAssetBundleEmulation ? new EmulBundleModule() : new AssetBundleModule();

    /// <summary>The name of the folder with this platform's bundles, and of their manifest in it.</summary>
    public static string PlatformString() => "Android";
}
