package iq.nuvel.phone

import android.content.Context
import android.content.pm.PackageManager
import android.content.pm.Signature
import android.os.Build
import java.security.MessageDigest

private const val PLAY_SERVICES = "com.google.android.gms"

/** How this app came onto the phone. */
internal class Installation(private val context: Context) {
  private val packages: PackageManager = context.packageManager

  /** Package name of the store that installed the app; null when it was installed by hand. */
  fun installer(): String? = try {
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.R) {
      packages.getInstallSourceInfo(context.packageName).installingPackageName
    } else {
      @Suppress("DEPRECATION")
      packages.getInstallerPackageName(context.packageName)
    }
  } catch (_: Exception) {
    null
  }

  /** SHA-256 digests of the signing certificates, as upper-case pairs with colons. */
  fun signingCertificates(): List<String> = try {
    signatures().map { signature ->
      MessageDigest.getInstance("SHA-256")
        .digest(signature.toByteArray())
        .joinToString(":") { byte -> "%02X".format(byte) }
    }
  } catch (_: Exception) {
    emptyList()
  }

  private fun signatures(): List<Signature> {
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) {
      val signing = packages
        .getPackageInfo(context.packageName, PackageManager.GET_SIGNING_CERTIFICATES)
        .signingInfo ?: return emptyList()
      val found = if (signing.hasMultipleSigners()) signing.apkContentsSigners else signing.signingCertificateHistory
      return found?.toList().orEmpty()
    }
    @Suppress("DEPRECATION")
    return packages.getPackageInfo(context.packageName, PackageManager.GET_SIGNATURES).signatures?.toList().orEmpty()
  }

  fun hasPlayServices(): Boolean = try {
    packages.getApplicationInfo(PLAY_SERVICES, 0).enabled
  } catch (_: PackageManager.NameNotFoundException) {
    false
  }
}
