/*
 * Active is 0, so a reply field left unset also reads as Active.
 */
namespace Varnok.Protocol;

public enum AccountState { Active, Suspended, Deleted }
