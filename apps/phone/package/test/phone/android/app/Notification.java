package android.app;

import android.content.Context;

public class Notification {
  public String channel, title, text;
  public PendingIntent touched;

  public static class Builder {
    private final Notification made = new Notification();

    public Builder(Context context) {}

    public Builder setChannelId(String id) {
      made.channel = id;
      return this;
    }

    public Builder setContentTitle(CharSequence title) {
      made.title = title.toString();
      return this;
    }

    public Builder setContentText(CharSequence text) {
      made.text = text.toString();
      return this;
    }

    public Builder setContentIntent(PendingIntent intent) {
      made.touched = intent;
      return this;
    }

    public Builder setSmallIcon(int icon) { return this; }

    public Builder setAutoCancel(boolean is) { return this; }

    public Notification build() { return made; }
  }
}
