/*
 * Shows how the own request for a badge stands, or invites to make one if there is none. The
 * result of one query picks the view: the standing, the invitation, an error or placeholders. Both
 * the invitation and the button to ask again call `ask`, which puts the request screen in the
 * place of this one; that screen gives way to this one when nothing may be asked.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {RefreshControl, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {ShieldCheck_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/ShieldCheck'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {VerificationStatus} from '@/lib/people/api/badges'
import {badgeName, mayAsk} from '@/lib/people/badges'
import {useVerificationStatusQuery} from '@/state/people/queries/badges'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {getBadgeIcon} from './look'
import {RequestStatus} from './RequestStatus'

/** Where the own request for a badge stands. */
export function VerificationStatusScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigation<ScreenNavigation>()
  const bottom = useBottomBarOffset(24)
  const {data, isError, refetch} = useVerificationStatusQuery()
  // Pulling down runs the same `refetch` as the retry button of the error view.
  const pull = usePull(refetch)
  // Replaces this screen instead of pushing onto it. The two screens swap places, so going back
  // from the form does not land on the status.
  const ask = () => navigation.replace('VerificationRequest')
  // The order of the cases matters. Data with a status gives Standing, and data without one means
  // that nothing was asked, which gives the invitation. The error counts only when there is no
  // data, so a failed refresh keeps what was loaded before. With neither data nor error the
  // placeholders stand.
  return (
    <Layout.Screen testID="badgeStatus">
      <Layout.ViewHeader title={t`Badge`} />
      <Layout.Content
        contentContainerStyle={[a.px_lg, {paddingBottom: bottom}]}
        refreshControl={
          <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
        }
      >
        {data?.status ? (
          <Standing {...data} status={data.status} onAsk={mayAsk(data) ? ask : undefined} />
        ) : data ? (
          <Empty
            icon={Shield}
            sentence={t`A badge tells people that you are who you say you are.`}
            action={{label: t`Ask for the badge`, onPress: ask, primary: true}}
            page
          />
        ) : isError ? (
          <LoadError
            variant="page"
            sentence={t`Your request could not be loaded.`}
            onRetry={() => void refetch()}
          />
        ) : (
          <Surface>
            <Loading rows={2} leading="face" subtitle />
          </Surface>
        )}
      </Layout.Content>
    </Layout.Screen>
  )
}

/**
 * Keyed by the status itself, so 'pending' and not 'pending_review' as in STATUS_NAMES. A status
 * that is new gets no sentence. Standing asks `Object.hasOwn` first, because an inherited name
 * such as 'toString' would otherwise find a function here instead of a message.
 */
const MEANINGS: Readonly<Record<string, MessageDescriptor>> = {
  pending: msg`Your request is in the queue. Somebody looks at each one, so it can take a few days.`,
  under_review: msg`Somebody is looking at your request right now.`,
  approved: msg`The badge is yours.`,
  rejected: msg`Not this time. You can ask again.`,
}

/**
 * Makes `status` a required string, which is why the screen passes it once more after spreading
 * the data: the check just before has shown that it is there. Without `onAsk` there is no button,
 * and the screen leaves it out whenever `mayAsk` says no.
 */
interface StandingProps extends VerificationStatus {
  status: string
  onAsk?: () => void
}

/**
 * The icon, the name of the badge and the status chip are drawn in any case. The rest is
 * conditional: the sentence needs a known status, the box a reason that is not empty, and the
 * button an `onAsk`. A rejected request with a reason that may be followed by another one shows
 * all three, with the reason between the sentence and the button.
 */
function Standing({status, badge_type, reason, onAsk}: StandingProps) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  // The type may be missing, while `getBadgeIcon` takes a string. A type without an icon of its
  // own is drawn with the check mark.
  const type = badge_type ?? ''
  const words = [a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]
  return (
    <View style={[a.align_center, a.gap_md, {paddingTop: 48}]}>
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          a.mb_xs,
          {width: 80, height: 80, backgroundColor: palette.primary_50},
        ]}
      >
        {getBadgeIcon(type, 'xl', palette.primary_600)}
      </View>
      <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
        {badgeName(type, message => i18n._(message))}
      </Text>
      <RequestStatus status={status} />
      {Object.hasOwn(MEANINGS, status) && (
        <Text style={[words, {maxWidth: 300}]}>{i18n._(MEANINGS[status])}</Text>
      )}
      {!!reason && (
        <View style={[a.w_full, a.pt_sm]}>
          <Surface title={t`Why`}>
            <Text emoji style={[a.text_md, a.leading_snug, a.p_md]}>
              {reason}
            </Text>
          </Surface>
        </View>
      )}
      {onAsk && (
        <View style={[a.w_full, a.pt_md]}>
          <Button
            testID="askAgain"
            label={t({message: 'Ask again', context: 'For a badge'})}
            size="large"
            color="primary"
            onPress={onAsk}
          >
            <ButtonText>{t({message: 'Ask again', context: 'For a badge'})}</ButtonText>
          </Button>
        </View>
      )}
    </View>
  )
}
