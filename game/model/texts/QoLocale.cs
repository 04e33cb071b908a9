namespace Varnok;

/// <summary>How the publisher's platform counts languages.</summary>
public enum QoLocale { ETC = -1, ZH_CN = 2, KO_KR = 9, ZH_TW = 25, DE_DE = 36, ES_ES = 37, FR_FR = 38, EN_US = 114 }
