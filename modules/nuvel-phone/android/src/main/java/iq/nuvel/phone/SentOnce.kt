package iq.nuvel.phone

import okhttp3.Interceptor
import okhttp3.RequestBody
import okhttp3.RequestBody.Companion.toRequestBody
import okhttp3.Response
import okio.BufferedSink

/**
 * The HTTP client sends a call again by itself when the line breaks before the answer, and one order
 * becomes two. It never does so with a body that can be written only once. Retries that are harmless,
 * such as the second address of a host, stay as they are.
 */
internal object SentOnce : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    if (request.method == "GET" || request.method == "HEAD") return chain.proceed(request)
    val body = OneShotBody(request.body ?: ByteArray(0).toRequestBody())
    return chain.proceed(request.newBuilder().method(request.method, body).build())
  }
}

private class OneShotBody(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()

  override fun contentLength() = body.contentLength()

  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)

  override fun isOneShot() = true
}
