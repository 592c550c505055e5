package android.content;

import java.util.HashMap;
import java.util.Map;

public class Intent {
  public static final String ACTION_BOOT_COMPLETED = "android.intent.action.BOOT_COMPLETED";
  public static final int URI_INTENT_SCHEME = 1, FLAG_ACTIVITY_NEW_TASK = 0x10000000;

  private static final Map<String, Intent> written = new HashMap<>();

  private final Class<?> receiver;
  private final Map<String, Object> extras = new HashMap<>();
  private String action;

  public Intent() { this(null, null); }

  public Intent(Context context, Class<?> receiver) { this.receiver = receiver; }

  public String getAction() { return action; }

  public Intent setAction(String newAction) {
    action = newAction;
    return this;
  }

  public Intent addFlags(int flags) { return this; }

  public Intent putExtra(String name, String value) {
    extras.put(name, value);
    return this;
  }

  public Intent putExtra(String name, long value) {
    extras.put(name, value);
    return this;
  }

  public String getStringExtra(String name) { return (String) extras.get(name); }

  public long getLongExtra(String name, long other) {
    return (Long) extras.getOrDefault(name, other);
  }

  public String toUri(int flags) {
    Intent copy = new Intent(null, receiver).setAction(action);
    copy.extras.putAll(extras);
    written.put("intent:" + action, copy);
    return "intent:" + action;
  }

  public static Intent parseUri(String uri, int flags) throws java.net.URISyntaxException {
    return written.get(uri);
  }

  /** Extras don't tell two of them apart. */
  public boolean filterEquals(Intent other) {
    return receiver == other.receiver && action.equals(other.action);
  }
}
