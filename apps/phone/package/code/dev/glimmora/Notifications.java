package dev.glimmora;

import android.app.AlarmManager;
import android.app.Notification;
import android.app.NotificationManager;
import android.app.PendingIntent;
import android.content.BroadcastReceiver;
import android.content.Context;
import android.content.Intent;
import android.content.SharedPreferences;
import java.net.URISyntaxException;
import java.util.UUID;

/**
 * Notifications that appear at their time, whether the game runs or not. Each waits as an intent that the
 * system's alarm sends to this class. A phone forgets its alarms when it is switched off, so they are
 * kept here too; those whose time passed meanwhile appear when it is on again.
 */
public final class Notifications extends BroadcastReceiver {
  private static final String CHANNEL = "channel", TITLE = "title", TEXT = "text", TIME = "time";

  static void plan(Context context, String channel, String title, String text, long time) {
    Intent notice =
        new Intent(context, Notifications.class)
            .setAction(UUID.randomUUID().toString()) // by which the system tells two alarms apart
            .putExtra(CHANNEL, channel)
            .putExtra(TITLE, title)
            .putExtra(TEXT, text)
            .putExtra(TIME, time);
    waiting(context)
        .edit()
        .putString(notice.getAction(), notice.toUri(Intent.URI_INTENT_SCHEME))
        .apply();
    setAlarm(context, notice);
  }

  static void cancelAll(Context context) {
    for (Object kept : waiting(context).getAll().values())
      context.getSystemService(AlarmManager.class).cancel(alarm(context, intentOf(kept)));
    waiting(context).edit().clear().apply();
    context.getSystemService(NotificationManager.class).cancelAll();
  }

  /** Of the notification whose touch sent this intent; "" for any other one. */
  static String titleIn(Intent intent) {
    String title = intent.getStringExtra(TITLE);
    return title == null ? "" : title;
  }

  @Override
  public void onReceive(Context context, Intent intent) {
    if (Intent.ACTION_BOOT_COMPLETED.equals(intent.getAction())) {
      for (Object kept : waiting(context).getAll().values()) setAlarm(context, intentOf(kept));
    } else {
      waiting(context).edit().remove(intent.getAction()).apply();
      show(context, intent);
    }
  }

  private static void show(Context context, Intent notice) {
    String id = notice.getAction(), title = notice.getStringExtra(TITLE);
    Intent start = new Intent(context, Game.class)
                       .setAction(id)
                       .addFlags(Intent.FLAG_ACTIVITY_NEW_TASK)
                       .putExtra(TITLE, title);
    Notification.Builder builder = new Notification.Builder(context)
                                       .setSmallIcon(R.drawable.notice)
                                       .setContentTitle(title)
                                       .setContentText(notice.getStringExtra(TEXT))
                                       .setContentIntent(PendingIntent.getActivity(
                                           context, 0, start, PendingIntent.FLAG_IMMUTABLE))
                                       .setAutoCancel(true);
    NewerAndroid.setChannel(builder, notice.getStringExtra(CHANNEL));
    context.getSystemService(NotificationManager.class).notify(id, 0, builder.build());
  }

  private static SharedPreferences waiting(Context context) {
    return context.getSharedPreferences("notifications", 0);
  }

  private static Intent intentOf(Object kept) {
    try {
      return Intent.parseUri((String) kept, Intent.URI_INTENT_SCHEME);
    } catch (URISyntaxException fault) {
      throw new IllegalStateException(fault); // we wrote it
    }
  }

  private static PendingIntent alarm(Context context, Intent notice) {
    return PendingIntent.getBroadcast(context, 0, notice, PendingIntent.FLAG_IMMUTABLE);
  }

  // Within the minutes that the system takes for it: to the second would need a right of its own.
  private static void setAlarm(Context context, Intent notice) {
    context.getSystemService(AlarmManager.class)
        .setAndAllowWhileIdle(
            AlarmManager.RTC_WAKEUP, notice.getLongExtra(TIME, 0), alarm(context, notice));
  }
}
