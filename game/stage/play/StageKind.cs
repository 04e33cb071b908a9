/*
 * Holds two enums whose numbers matter: NonstopA to NonstopC must stay consecutive for
 * GetStageTitle, and partners are read from storage as integers.
 */
namespace Varnok;

public enum StageKind { Main, Repeat, NonstopA, NonstopB, NonstopC, Etc }

public enum PartnerCharacter { None = -1, Ziriz, Vudivu }
