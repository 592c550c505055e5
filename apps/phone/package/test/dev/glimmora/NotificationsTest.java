package dev.glimmora;

import android.app.AlarmManager;
import android.app.Notification;
import android.app.NotificationManager;
import android.content.Context;
import android.content.Intent;
import java.util.Collection;
import java.util.Map;
import java.util.Set;

final class NotificationsTest {
  private static final Context phone = new Context();

  public static void main(String[] arguments) {
    Notifications.plan(phone, "reminders", "Chest", "Open it", 2000);
    Notifications.plan(phone, "reminders", "Match", "Play one", 3000);
    expect(alarms().keySet().equals(Set.of(2000L, 3000L)), "each has its alarm");

    phone.switchOff();
    new Notifications().onReceive(phone, new Intent().setAction(Intent.ACTION_BOOT_COMPLETED));
    expect(alarms().keySet().equals(Set.of(2000L, 3000L)),
        "they are planned anew when the phone is on again");

    new Notifications().onReceive(phone, alarms().remove(2000L));
    Notification chest = shown().iterator().next();
    expect(chest.title.equals("Chest") && chest.text.equals("Open it")
            && chest.channel.equals("reminders"),
        "it appears as it was planned");
    expect(Notifications.titleIn(chest.touched.intent).equals("Chest"),
        "the game knows what opened it");
    expect(Notifications.titleIn(new Intent()).isEmpty(),
        "the game knows that nothing special opened it");

    phone.switchOff();
    new Notifications().onReceive(phone, new Intent().setAction(Intent.ACTION_BOOT_COMPLETED));
    expect(alarms().keySet().equals(Set.of(3000L)), "what was shown doesn't come again");

    Notifications.plan(phone, "reminders", "Other", "", 4000);
    new Notifications().onReceive(phone, alarms().remove(3000L));
    Notifications.cancelAll(phone);
    expect(
        alarms().isEmpty() && shown().isEmpty(), "the player is back: nothing is planned or seen");
    new Notifications().onReceive(phone, new Intent().setAction(Intent.ACTION_BOOT_COMPLETED));
    expect(alarms().isEmpty(), "nothing cancelled comes back");
  }

  private static Map<Long, Intent> alarms() {
    return phone.getSystemService(AlarmManager.class).alarms;
  }

  private static Collection<Notification> shown() {
    return phone.getSystemService(NotificationManager.class).shown.values();
  }

  private static void expect(boolean is, String what) {
    if (!is) throw new AssertionError("Not so: " + what);
  }
}
