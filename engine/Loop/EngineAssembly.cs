/*
 * Declares one empty class; there is no logic or state here.
 */
namespace Engine;
class P;
