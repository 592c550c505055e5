package dev.glimmora;

import android.app.Activity;
import android.content.Intent;
import android.content.pm.PackageManager;
import android.graphics.Rect;
import android.os.Build;
import android.view.WindowManager;
import android.webkit.JavascriptInterface;
import java.io.File;
import java.io.IOException;

/** What the page may ask of the phone: entries.md tells how. It is called in a thread of its own. */
public final class Phone {
  private static final String TO_NOTIFY = "android.permission.POST_NOTIFICATIONS";

  private final Activity game;
  volatile Rect notch = new Rect();
  volatile boolean isAsking;

  Phone(Activity game) { this.game = game; }

  @JavascriptInterface
  public void leave() {
    game.runOnUiThread(new Runnable() {
      @Override
      public void run() {
        game.moveTaskToBack(true);
      }
    });
  }

  @JavascriptInterface
  public void keepLit(final boolean on) {
    game.runOnUiThread(new Runnable() {
      @Override
      public void run() {
        int lit = WindowManager.LayoutParams.FLAG_KEEP_SCREEN_ON;
        game.getWindow().setFlags(on ? lit : 0, lit);
      }
    });
  }

  @JavascriptInterface
  public String server() {
    return game.getString(R.string.server);
  }

  @JavascriptInterface
  public boolean open(String address) {
    return Links.open(game, address);
  }

  @JavascriptInterface
  public void share(String subject, String text) {
    Intent message = new Intent(Intent.ACTION_SEND)
                         .setType("text/plain")
                         .putExtra(Intent.EXTRA_SUBJECT, subject)
                         .putExtra(Intent.EXTRA_TEXT, text);
    game.getApplicationContext().startActivity(
        Intent.createChooser(message, null).addFlags(Intent.FLAG_ACTIVITY_NEW_TASK));
  }

  /** Of the screen's edge, in pixels; 0 to 3 are left, right, top and bottom. */
  @JavascriptInterface
  public int notch(int side) {
    Rect place = notch;
    return new int[] {place.left, place.right, place.top, place.bottom}[side];
  }

  // --- Notifications

  @JavascriptInterface
  public void addChannel(String id, String name, String description, int importance) {
    NewerAndroid.addChannel(game, id, name, description, importance);
  }

  /**
   * Once in an installation's life: who said no has answered. Backups take the mark to no other phone, as that one
   * was never asked. Before Android 13 nobody is.
   */
  @JavascriptInterface
  public void askToNotify() {
    if (Build.VERSION.SDK_INT < 33) return;
    if (game.checkSelfPermission(TO_NOTIFY) == PackageManager.PERMISSION_GRANTED) return;
    try {
      if (!new File(game.getNoBackupFilesDir(), "asked to notify").createNewFile()) return;
    } catch (IOException fault) {
      return; // the phone is full: better not asked than asked at each start
    }
    isAsking = true;
    game.runOnUiThread(new Runnable() {
      @Override
      public void run() {
        game.requestPermissions(new String[] {TO_NOTIFY}, 0);
      }
    });
  }

  @JavascriptInterface
  public boolean isAsking() {
    return isAsking;
  }

  @JavascriptInterface
  public void notify(String channel, String title, String text, double time) {
    Notifications.plan(game, channel, title, text, (long) time);
  }

  @JavascriptInterface
  public void cancelNotifications() {
    Notifications.cancelAll(game);
  }

  @JavascriptInterface
  public String openedBy() {
    return Notifications.titleIn(game.getIntent());
  }
}
