/*
 * Answers platform questions from two sources. The properties built on Kind, IsEditor or
 * Application.Graphics follow the running program, while those starting with IsFor are fixed to an
 * Android build. The two can therefore differ: in a Windows player, IsWindows and IsForAndroid are
 * both true.
 */
using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>The platform that the program runs on. The engine reports the same everywhere, so that the game behaves the same.</summary>
public static class EnginePlatform
{
    public const string Backend = "CoreCLR";

    public static bool IsEditor => Application.IsEditor;
    public static bool IsPlayer => !IsEditor;
    public static bool IsWindowsEditor => IsEditor && Kind == PlatformKind.Windows;
    public static bool IsMacEditor => IsEditor && Kind == PlatformKind.OSX;
    /// <summary>
    /// Excludes the editor: on Windows, either this or IsWindowsEditor is true, never both.
    /// </summary>
    public static bool IsWindows => IsPlayer && Kind == PlatformKind.Windows;
    public static bool IsMac => IsPlayer && Kind == PlatformKind.OSX;
    public static bool IsStandalone => IsWindows || IsMac;
    /// <summary>
    /// Depends on Kind alone, so unlike IsWindows it doesn't rule out the editor.
    /// </summary>
    public static bool IsAndroid => Kind == PlatformKind.Android;
    public static bool IsIOS => Kind == PlatformKind.IOS;
    public static bool IsOpenGL => Application.Graphics == GraphicsKind.DesktopOpenGL;

    // The platform that the program was built for.
    public static bool IsForWindows => false;
    public static bool IsForOSX => false;
    public static bool IsForPC => false;
    public static bool IsForIOS => false;
    public static bool IsForAndroid => true;
    public static bool IsForWebGL => false;
    public static bool IsThreadSupported => true;
    public static bool IsRequiredGenericReificaton => false;
    public static bool IsCloudBuilt => false;
    /// <summary>
    /// Asked of the runtime, not fixed; also true where dynamic code is interpreted instead of
    /// compiled.
    /// </summary>
    public static bool IsAOT => !RuntimeFeature.IsDynamicCodeCompiled;

    /// <summary>
    /// Platforms without a case become Etc, for which IsStandalone, IsAndroid and IsIOS are all
    /// false.
    /// </summary>
    public static PlatformKind Kind => Application.Platform switch
    {
        RuntimePlatform.Windows => PlatformKind.Windows,
        RuntimePlatform.OSX => PlatformKind.OSX,
        RuntimePlatform.Android => PlatformKind.Android,
        RuntimePlatform.IOS => PlatformKind.IOS,
        RuntimePlatform.WebGL => PlatformKind.WebGL,
        _ => PlatformKind.Etc,
    };
}
