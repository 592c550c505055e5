package dev.glimmora;

import android.app.Notification;
import android.app.NotificationManager;
import android.content.Context;
import android.graphics.Rect;
import android.os.Build;
import android.view.WindowInsets;

/**
 * Calls that came after Android 6, whose declarations the package is compiled with. They are found by
 * their names when the phone has them.
 */
final class NewerAndroid {
  /** Of the screen's edges, what the notch covers. */
  static Rect notch(WindowInsets covered) {
    if (Build.VERSION.SDK_INT < 28) return new Rect();
    try {
      Object cutout = WindowInsets.class.getMethod("getDisplayCutout").invoke(covered);
      return cutout == null ? new Rect()
                            : new Rect(inset(cutout, "Left"), inset(cutout, "Top"),
                                inset(cutout, "Right"), inset(cutout, "Bottom"));
    } catch (ReflectiveOperationException fault) {
      throw new IllegalStateException(fault);
    }
  }

  private static int inset(Object cutout, String side) throws ReflectiveOperationException {
    return (Integer) cutout.getClass().getMethod("getSafeInset" + side).invoke(cutout);
  }

  /** The kinds of notifications among which players choose. */
  static void addChannel(
      Context context, String id, String name, String description, int importance) {
    try {
      Class<?> kind = Class.forName("android.app.NotificationChannel");
      Object channel = kind.getConstructor(String.class, CharSequence.class, int.class)
                           .newInstance(id, name, importance);
      kind.getMethod("setDescription", String.class).invoke(channel, description);
      NotificationManager manager = context.getSystemService(NotificationManager.class);
      NotificationManager.class.getMethod("createNotificationChannel", kind)
          .invoke(manager, channel);
    } catch (ReflectiveOperationException fault) {
      throw new IllegalStateException(fault);
    }
  }

  static void setChannel(Notification.Builder notification, String id) {
    try {
      Notification.Builder.class.getMethod("setChannelId", String.class).invoke(notification, id);
    } catch (ReflectiveOperationException fault) {
      throw new IllegalStateException(fault);
    }
  }
}
