package android.app;

import java.util.Map;
import java.util.TreeMap;

public class NotificationManager {
  public final Map<String, Notification> shown = new TreeMap<>();

  public void notify(String tag, int id, Notification notification) {
    shown.put(tag, notification);
  }

  public void cancelAll() { shown.clear(); }
}
