package iq.nuvel.phone

import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class DistributionModule : Module() {
  private val installation: Installation
    get() = Installation(appContext.reactContext ?: throw Exceptions.ReactContextLost())

  override fun definition() = ModuleDefinition {
    Name("NuvelDistribution")

    Property("installer") { installation.installer() }
    Property("signingCerts") { installation.signingCertificates() }
    Property("gms") { if (installation.hasPlayServices()) "present" else "missing" }
  }
}
