/*
 * Tells a win, a loss and a surrender apart when a play's result is reported.
 */
namespace Varnok;

public enum FinishType { Success, Fail, Giveup }
