/*
 * Lets XKCore code reach the inherited builder helpers without naming Miravoll.Utility.
 */
namespace XKCore;

public abstract class StringBuilderUtility : Miravoll.Utility.StringBuilderUtility;
