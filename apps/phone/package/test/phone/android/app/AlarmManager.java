package android.app;

import android.content.Intent;
import java.util.Map;
import java.util.TreeMap;

public class AlarmManager {
  public static final int RTC_WAKEUP = 0;

  public final Map<Long, Intent> alarms = new TreeMap<>();

  public void setAndAllowWhileIdle(int kind, long time, PendingIntent alarm) {
    alarms.put(time, alarm.intent);
  }

  public void cancel(PendingIntent alarm) { alarms.values().removeIf(alarm.intent::filterEquals); }
}
