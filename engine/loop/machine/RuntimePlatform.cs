/*
 * Holds plain enums without explicit numbers, so a member inserted midway renumbers those after
 * it.
 */
namespace Engine;

public enum RuntimePlatform { Windows, OSX, Linux, Android, IOS, WebGL }
public enum GraphicsKind { None, DesktopOpenGL }
public enum Reachability { None, Carrier, LocalNetwork }
public enum SystemLanguage { Unknown, English, Korean, ChineseSimplified, ChineseTraditional, German, French, Spanish, Japanese }
