/*
 * Shows a sideways scrolling row of topics, each a link, under a header with a button that hides
 * them. The outer component only decides by config and by the reader's setting whether there is
 * anything to show; the inner one loads the topics and draws them. Hiding goes through a prompt
 * first, and only its confirmation writes the setting that the outer component reads.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {ScrollView, View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {Trending2_Stroke2_Corner2_Rounded as Arrow} from '@/components/icons/Trending2'
import {useKitRTL} from '@/components/kit/direction'
import {Link} from '@/components/Link/Link'
import * as Prompt from '@/components/Prompt'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useAnalytics} from '@/state/analytics/analytics'
import {useTrendingConfig} from '@/state/queries/graph/service-config'
import {useTrendingSettings, useTrendingTopics} from '@/state/queries/trending'

/**
 * Flipping twice gives the original again: the scroll view has a scale of -1 and each link in it
 * -1 as well, so -1 × -1 = 1 and the words stay readable, while the order runs from right to left.
 */
const mirrored = {transform: [{scaleX: -1}]}

/** Among the posts: what many people write about now. */
export function TrendingInterstitial() {
  const {enabled} = useTrendingConfig()
  const {trendingDisabled} = useTrendingSettings()
  // `Topics` is a component of its own because hooks cannot be called conditionally: its query for
  // the topics starts only once both conditions hold.
  return enabled && !trendingDisabled && <Topics />
}

function Topics() {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {metric} = useAnalytics()
  const {setTrendingDisabled} = useTrendingSettings()
  const prompt = Prompt.usePromptControl()
  const rtl = useKitRTL()
  // The header does not scroll, so reversing its direction is enough there, without any mirroring.
  const row = rtl ? a.flex_row_reverse : a.flex_row
  // A row that scrolls sideways is mirrored as a whole, and each of its pieces back.
  const mirror = rtl && mirrored
  // Loading, failure and an empty answer all end as an empty list, so the header does not appear
  // before there are topics under it.
  const topics = useTrendingTopics().data?.topics ?? []
  if (!topics.length) return null
  return (
    <View style={[a.py_md, a.gap_sm, a.border_t, atoms.border_contrast_low]}>
      <View style={[row, a.align_center, a.gap_sm, a.px_lg]}>
        <Arrow size="md" fill={palette.primary_500} />
        <Text accessibilityRole="header" style={[a.flex_1, a.text_md, a.font_semi_bold]}>
          <Trans>People talk about</Trans>
        </Text>
        <Button
          label={t`Hide the topics`}
          size="tiny"
          shape="round"
          color="secondary"
          variant="ghost"
          hitSlop={8}
          onPress={() => prompt.open()}
        >
          <ButtonIcon icon={Cross} />
        </Button>
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={mirror}
        contentContainerStyle={[a.gap_sm, a.px_lg]}
      >
        {topics.map(({topic, displayName, link}) => (
          <Link
            key={link}
            to={link}
            label={displayName ?? topic}
            size="small"
            color="secondary"
            style={mirror}
            onPress={() => metric('trendingTopic:click', {context: 'interstitial'})}
          >
            <ButtonText>{displayName ?? topic}</ButtonText>
          </Link>
        ))}
      </ScrollView>
      <Prompt.Basic
        control={prompt}
        title={t`Hide the topics?`}
        description={t`They will not come back on this phone.`}
        confirmButtonCta={t`Hide`}
        onConfirm={() => setTrendingDisabled(true)}
      />
    </View>
  )
}
