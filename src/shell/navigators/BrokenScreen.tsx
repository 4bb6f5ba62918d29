import {useLingui} from '@lingui/react/macro'
import {errorDetails} from '@/components/ErrorBoundary/details'
import {ErrorScreen} from '@/components/ErrorBoundary/ErrorScreen'
import * as Layout from '@/components/Layout'

/** Stands in for a screen that fell over. The others go on, and there is a way back to them. */
export function BrokenScreen({error}: {error: unknown}) {
  const {t} = useLingui()
  return (
    <Layout.Screen>
      <ErrorScreen
        showHeader
        title={t`This page could not be shown`}
        message={t`Go back and open it again. If it happens again, please send us the lines below.`}
        details={errorDetails(error, undefined)}
      />
    </Layout.Screen>
  )
}
