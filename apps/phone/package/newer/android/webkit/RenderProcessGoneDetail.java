package android.webkit;

/** Came with Android 8. Declared for the compiler alone: each phone has its own. */
public abstract class RenderProcessGoneDetail {}
