/*
 * Tells how a daily gift claim ended; an unset Result is None, since None is 0.
 */
namespace Varnok.Protocol;

public enum DailyRewardReqResult { None, AlreadyRewarded, Finished, FutureDate, PastDate, Unknown, OK }
