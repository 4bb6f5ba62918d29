import {BUNDLE_IDENTIFIER, ENV, IS_DEV, IS_INTERNAL, RELEASE_VERSION, SENTRY_DSN} from '@/env'
import {startCrashReports} from '@/platform/crash-reports'

startCrashReports({
  enabled: !IS_DEV && SENTRY_DSN !== '',
  address: SENTRY_DSN,
  environment: ENV,
  distribution: BUNDLE_IDENTIFIER,
  release: RELEASE_VERSION,
  ignoreErrors: ['t is not defined', "Can't find variable: t", 'Network request failed'],
  sampleRate: IS_INTERNAL ? 1 : 0.1,
})
