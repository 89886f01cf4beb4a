package iq.nuvel.phone

import android.app.Application
import android.content.Context
import android.text.TextUtils
import android.view.View
import com.facebook.react.modules.i18nmanager.I18nUtil
import com.facebook.react.modules.network.NetworkingModule
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import java.util.Locale

private const val LAYOUT_SETTINGS = "com.facebook.react.modules.i18nmanager.I18nUtil"
private const val LAYOUT_CHOSEN = "RCTI18nUtil_forceRTL"

class PhonePackage : Package {
  override fun createApplicationLifecycleListeners(context: Context): List<ApplicationLifecycleListener> =
    listOf(FirstDirection(), SafeWrites())
}

/**
 * The first start follows the phone's language. The toolkit alone would look at the first locale that
 * the system knows, which is never an Arabic one, and an Arabic phone would open the app in English.
 */
private class FirstDirection : ApplicationLifecycleListener {
  override fun onCreate(application: Application) {
    val settings = application.getSharedPreferences(LAYOUT_SETTINGS, Context.MODE_PRIVATE)
    if (settings.contains(LAYOUT_CHOSEN)) return
    val fromTheRight =
      TextUtils.getLayoutDirectionFromLocale(Locale.getDefault()) == View.LAYOUT_DIRECTION_RTL
    I18nUtil.instance.allowRTL(application, fromTheRight)
    I18nUtil.instance.forceRTL(application, fromTheRight)
  }
}

/** Stands before the first call goes out: the app's code has not been loaded yet. */
private class SafeWrites : ApplicationLifecycleListener {
  override fun onCreate(application: Application) {
    NetworkingModule.setCustomClientBuilder { it.addInterceptor(SentOnce) }
  }
}
