/*
 * Lists the platforms EnginePlatform.Kind can report, Etc covering the rest.
 */
namespace Quorin;

public enum PlatformKind { Windows, OSX, Android, IOS, WebGL, Etc }
