import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {AnyProfileView, StatusView} from '@/atproto/lexicon/actor'
import type {ExternalView} from '@/atproto/lexicon/embed'
import {moderateProfile} from '@/atproto/moderation/decide'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {InSurface} from '@/components/Button/context'
import {useDialogControl} from '@/components/Dialog'
import {ArrowTopRight_Stroke2_Corner0_Rounded as Outwards} from '@/components/icons/ArrowTopRight'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {useReading} from '@/components/kit/reading'
import {Link} from '@/components/Link/Link'
import {FadingImage} from '@/components/media/FadingImage'
import {ReportDialog} from '@/components/moderation/report/ReportDialog'
import {Header, NameAndHandle} from '@/components/people/names'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {toNiceDomain} from '@/lib/links/urls'
import {useModerationOpts} from '@/state/moderation/options'
import {useRequireAuth} from '@/state/session'
import {LivePill} from './LiveIndicator'

interface Props {
  profile: AnyProfileView
  status: Partial<StatusView>
  embed: ExternalView
  onPressOpenProfile: () => void
}

/** The card of a stream: what runs there, who is on, and the way in. */
export function LiveStatus({profile, status, embed: {external}, onPressOpenProfile}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const report = useDialogControl()
  const requireAuth = useRequireAuth()
  const moderationOpts = useModerationOpts()
  const site = toNiceDomain(external.uri).replace(/^www\./, '')
  return (
    <View style={a.gap_lg}>
      {external.thumb ? (
        <FadingImage
          source={external.thumb}
          style={[a.w_full, a.aspect_card, atoms.bg_contrast_50]}
        />
      ) : (
        <View style={a.pt_xl} />
      )}
      <View style={[a.px_xl, a.gap_lg]}>
        <View style={a.gap_xs}>
          <View style={[row, a.align_center, a.gap_sm]}>
            <LivePill size="large" />
            <Text numberOfLines={1} style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}>
              {site}
            </Text>
          </View>
          <Text emoji numberOfLines={3} style={[a.text_xl, a.font_bold, a.leading_snug]}>
            {external.title || site}
          </Text>
          {external.description !== '' && (
            <Text emoji numberOfLines={3} style={[a.leading_snug, atoms.text_contrast_high]}>
              {external.description}
            </Text>
          )}
        </View>
        <Link
          to={external.uri}
          label={t`Watch on ${site}`}
          size="large"
          color="primary"
          style={a.justify_center}
        >
          <ButtonText>{t`Watch now`}</ButtonText>
          <ButtonIcon icon={Outwards} position="right" />
        </Link>
        {moderationOpts && (
          <Header>
            <UserAvatar
              size={40}
              avatar={profile.avatar}
              name={profile.displayName || profile.handle}
              moderation={moderateProfile(profile, moderationOpts).ui('avatar')}
            />
            <NameAndHandle profile={profile} moderationOpts={moderationOpts} />
            <InSurface value>
              <Button
                label={t`Open the profile`}
                size="small"
                color="secondary"
                onPress={onPressOpenProfile}
              >
                <ButtonText>{t`Profile`}</ButtonText>
              </Button>
            </InSurface>
          </Header>
        )}
        {status.uri && status.cid && (
          <Button
            label={t`Report this live`}
            size="small"
            color="secondary"
            variant="ghost"
            style={a.self_center}
            onPress={() => requireAuth(report.open)}
          >
            <ButtonIcon icon={Flag} />
            <ButtonText>{t`Report this live`}</ButtonText>
          </Button>
        )}
      </View>
      <ReportDialog
        control={report}
        subject={{...status, $type: 'app.zudi.actor.defs#statusView'}}
      />
    </View>
  )
}
