namespace Varnok.Protocol;

/// <summary>How a claim of a daily gift ended.</summary>
public enum DailyRewardReqResult { None, AlreadyRewarded, Finished, FutureDate, PastDate, Unknown, OK }
