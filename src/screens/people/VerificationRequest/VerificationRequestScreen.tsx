/*
 * Loads the status of the own request and shows the form only to somebody who may ask. Anybody
 * else is taken to 'VerificationStatus', with the draft emptied. That also happens when the status
 * changes while the form is open.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {View} from 'react-native'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {mayAsk} from '@/lib/people/badges'
import {useVerificationStatusQuery} from '@/state/people/queries/badges'
import {giveWay} from '@/state/shell/navigation/go-back'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {RequestForm} from './RequestForm'
import {emptyDraft} from './request-draft'

/** Asks for a badge. Whoever has asked already learns how that stands. */
export function VerificationRequestScreen() {
  const {t} = useLingui()
  const {data, isError, refetch} = useVerificationStatusQuery()
  // False while there is no data, so nobody is sent away during loading or after an error.
  const hasAsked = !!data && !mayAsk(data)
  const navigation = useNavigation<ScreenNavigation>()
  // An effect event sees the current `navigation` without being a dependency, so the effect runs
  // for `hasAsked` alone. The draft is emptied first, so nothing begun is left when the screen
  // gives way.
  const leave = useEffectEvent(() => {
    emptyDraft()
    giveWay(navigation, 'VerificationStatus')
  })
  useEffect(() => {
    if (hasAsked) leave()
  }, [hasAsked])
  // Data goes before the error, so a refresh that fails does not take the form away. A status that
  // comes with the right to ask is passed on as `declined`.
  return (
    <Layout.Screen testID="badgeRequest">
      <Layout.ViewHeader title={t`Ask for the badge`} />
      {data && !hasAsked ? (
        <RequestForm declined={data.status ? data : undefined} />
      ) : isError ? (
        <LoadError
          variant="page"
          sentence={t`This page could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={a.p_lg}>
          <Surface>
            <Loading rows={5} leading="thumb" subtitle />
          </Surface>
        </View>
      )}
    </Layout.Screen>
  )
}
