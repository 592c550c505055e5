package android.content;

import java.util.HashMap;
import java.util.Map;

public class SharedPreferences {
  private final Map<String, Object> all = new HashMap<>();

  public Map<String, ?> getAll() { return new HashMap<>(all); }

  public Editor edit() { return new Editor(); }

  public class Editor {
    private final Map<String, Object> changed = new HashMap<>(all);

    public Editor putString(String name, String value) {
      changed.put(name, value);
      return this;
    }

    public Editor remove(String name) {
      changed.remove(name);
      return this;
    }

    public Editor clear() {
      changed.clear();
      return this;
    }

    public void apply() {
      all.clear();
      all.putAll(changed);
    }
  }
}
