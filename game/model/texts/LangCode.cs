namespace Varnok;

/// <summary>The languages of the game. Saves contain the numbers.</summary>
public enum LangCode { KO, EN, ZH_CN, ZH_TW, DE, FR, ES }
