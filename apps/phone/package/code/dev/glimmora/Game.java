package dev.glimmora;

import android.app.Activity;
import android.content.Intent;
import android.graphics.Color;
import android.os.Bundle;
import android.view.View;
import android.view.WindowInsets;
import android.webkit.ValueCallback;
import android.webkit.WebSettings;
import android.webkit.WebView;

/**
 * The game: its page over the whole screen. What page and package say to each other stands in
 * entries.md.
 */
public final class Game extends Activity {
  private WebView page;
  private Phone phone;

  @Override
  protected void onCreate(Bundle saved) {
    super.onCreate(saved);
    if (saved != null) setIntent(new Intent()); // it is the same start as before, not a new one
    phone = new Phone(this);
    page = new WebView(this);
    page.setBackgroundColor(Color.BLACK); // it would be white until the page is there
    page.setWebViewClient(new Site(this));
    page.addJavascriptInterface(phone, "Phone");
    // Versions of the WebView differ in what they make of these. So it hears of none.
    page.setOnApplyWindowInsetsListener(new View.OnApplyWindowInsetsListener() {
      @Override
      public WindowInsets onApplyWindowInsets(View view, WindowInsets covered) {
        phone.notch = NewerAndroid.notch(covered);
        showEditedText(covered.getSystemWindowInsetBottom());
        return covered;
      }
    });
    WebSettings settings = page.getSettings();
    settings.setJavaScriptEnabled(true);
    settings.setDomStorageEnabled(true); // the database of accounts and settings too
    settings.setMediaPlaybackRequiresUserGesture(false);
    settings.setAllowFileAccess(false);
    settings.setAllowContentAccess(false);
    setContentView(page);
    page.loadUrl(Site.START);
  }

  /** Moves the page up as far as the keyboard would cover the field that is written in. */
  private void showEditedText(final int keyboard) {
    page.evaluateJavascript(
        "document.querySelector('input:focus')?.getBoundingClientRect().bottom / innerHeight",
        new ValueCallback<String>() {
          @Override
          public void onReceiveValue(String bottom) {
            float height = page.getHeight();
            float hidden =
                bottom.equals("null") ? 0 : Float.parseFloat(bottom) * height - (height - keyboard);
            page.animate().translationY(-Math.max(0, Math.min(keyboard, hidden)));
          }
        });
  }

  @Override
  protected void onNewIntent(Intent intent) {
    setIntent(intent);
  }

  // A page that nobody sees learns it by "visibilitychange", and pauses.
  @Override
  protected void onStart() {
    super.onStart();
    page.onResume();
  }

  @Override
  protected void onStop() {
    page.onPause();
    super.onStop();
  }

  @Override
  protected void onDestroy() {
    page.destroy();
    super.onDestroy();
  }

  // Keyboard and dialogs bring the system's bars back.
  @Override
  public void onWindowFocusChanged(boolean hasFocus) {
    super.onWindowFocusChanged(hasFocus);
    if (!hasFocus) return;
    getWindow().getDecorView().setSystemUiVisibility(View.SYSTEM_UI_FLAG_FULLSCREEN
        | View.SYSTEM_UI_FLAG_HIDE_NAVIGATION | View.SYSTEM_UI_FLAG_IMMERSIVE_STICKY
        | View.SYSTEM_UI_FLAG_LAYOUT_FULLSCREEN | View.SYSTEM_UI_FLAG_LAYOUT_HIDE_NAVIGATION);
  }

  @Override
  public void onBackPressed() {
    page.evaluateJavascript(
        "typeof onBackKey == 'function' && (onBackKey(), true)", new ValueCallback<String>() {
          @Override
          public void onReceiveValue(String wasTaken) {
            if (!"true".equals(wasTaken)) moveTaskToBack(true);
          }
        });
  }

  @Override
  public void onRequestPermissionsResult(int number, String[] rights, int[] answers) {
    phone.isAsking = false; // whatever the answer is
  }
}
