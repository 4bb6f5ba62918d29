/*
 * Draws one request as a card: the person and the status, the badge with its category, the text,
 * and the link and the reason where there are any. It keeps no state and saves nothing. Pressing
 * the person opens their profile, and pressing the button hands over to `onDecide`. Whether the
 * card ends in that button, in a note or in neither depends on the status and on `isOwn`.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {InlineLinkText} from '@/components/Link/Link'
import {Person} from '@/components/people/Person'
import {nameOf} from '@/components/studio-kit/names'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {toShortUrl} from '@/lib/links/short-url'
import type {VerificationRequest} from '@/lib/people/api/badges'
import {badgeName, categoryName} from '@/lib/people/badges'
import {displayHandle} from '@/lib/strings/handles'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {getBadgeIcon} from './look'
import {RequestStatus} from './RequestStatus'

interface Props {
  request: VerificationRequest
  /** Nobody decides on their own. */
  isOwn: boolean
  /**
   * Can be called only while the request is open and not the administrator's own, since the button
   * is not drawn otherwise.
   */
  onDecide: () => void
}

/** Somebody who asks for a badge, and why. */
export function RequestCard({request, isOwn, onDecide}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row, inLine} = useReading()
  // The profile is opened by `did` and not by the handle, which may be empty; the subtitle is left
  // out in that case.
  const navigation = useNavigationDeduped()
  const {id, did, handle, display_name, avatar, status, badge_type, text, link, reason} = request
  // Bound, because `badgeName` and `categoryName` get it as a plain function, with no object to
  // call it on.
  const translate = i18n._.bind(i18n)
  // Falls back to a general word when `nameOf` finds no name, so both the person and the label of
  // the button have something to say.
  const name = nameOf(display_name, handle) ?? t`Somebody`
  // These two statuses still wait for an answer. With 'approved', 'rejected' or a status that is
  // unknown here, the card shows neither the button nor the note about the own request.
  const isOpen = status === 'pending' || status === 'under_review'
  // Shared by the reason and the note about the own request. The reason does not depend on
  // `isOpen`: it is drawn with any status as long as it is not empty.
  const quiet = [a.text_sm, a.leading_snug, atoms.text_contrast_medium]
  return (
    <View style={[a.px_lg, {paddingBottom: 10}]}>
      <View
        testID={`request-${id}`}
        style={[
          a.p_lg,
          a.gap_md,
          a.curve_continuous,
          atoms.bg_contrast_25,
          {borderRadius: RADIUS.surface},
        ]}
      >
        <View style={[row, a.align_center, a.justify_between, a.gap_md]}>
          <Person
            size="lg"
            avatar={avatar}
            displayName={name}
            subtitle={handle && displayHandle(handle)}
            accessibilityHint={t`Opens their profile`}
            onPress={() => navigation.push('Profile', {name: did})}
          />
          <RequestStatus status={status} />
        </View>
        <View style={[row, a.align_center, a.gap_sm]}>
          {getBadgeIcon(badge_type, 'sm', atoms.text.color)}
          <Text style={[a.flex_1, a.text_sm, a.font_semi_bold]}>
            {inLine(badgeName(badge_type, translate), categoryName(request.category, translate))}
          </Text>
        </View>
        <Text emoji style={[a.text_md, a.leading_snug]}>
          {text}
        </Text>
        {!!link && (
          <InlineLinkText to={link} label={link} numberOfLines={1} style={a.text_sm}>
            {toShortUrl(link)}
          </InlineLinkText>
        )}
        {!!reason && <Text style={quiet}>{t`Reason: ${reason}`}</Text>}
        {isOpen &&
          (isOwn ? (
            <Text style={quiet}>{t`This is your own request. Somebody else decides on it.`}</Text>
          ) : (
            <Button
              testID="decide"
              label={t`Decide on ${name}`}
              size="small"
              color="secondary"
              onPress={onDecide}
            >
              <ButtonText>{t`Decide`}</ButtonText>
            </Button>
          ))}
      </View>
    </View>
  )
}
