/*
 * Adds no members of its own; XKCore code reaches the inherited helpers through this name.
 */
namespace XKCore;

public abstract class NumeralUtility : Miravoll.Utility.NumeralUtility;
