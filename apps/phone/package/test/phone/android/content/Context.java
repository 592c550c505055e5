package android.content;

import java.util.HashMap;
import java.util.Map;

/** The classes below android/ stand for a phone in {@link dev.glimmora.NotificationsTest}. */
public class Context {
  private final Map<String, SharedPreferences> preferences = new HashMap<>();
  private final Map<Class<?>, Object> services = new HashMap<>();

  public SharedPreferences getSharedPreferences(String name, int mode) {
    return preferences.computeIfAbsent(name, unknown -> new SharedPreferences());
  }

  public <T> T getSystemService(Class<T> kind) {
    return kind.cast(services.computeIfAbsent(kind, unknown -> {
      try {
        return kind.getConstructor().newInstance();
      } catch (ReflectiveOperationException fault) {
        throw new IllegalStateException(fault);
      }
    }));
  }

  /** Alarms and what can be seen are gone then. */
  public void switchOff() { services.clear(); }
}
