namespace Varnok;

/// <summary>Languages of the game; the numbers are saved.</summary>
public enum LangCode { KO, EN, ZH_CN, ZH_TW, DE, FR, ES }
