/*
 * Shows trending topics as a row of links that the reader can hide. The outer component checks the
 * service's switch and the reader's setting; the inner one loads the topics and draws them.
 * Confirming the prompt sets the setting that the outer one reads, which takes the strip away.
 */
import {useLingui} from '@lingui/react/macro'
import {ButtonText} from '@/components/Button/Button'
import {Trending2_Stroke2_Corner2_Rounded as Arrow} from '@/components/icons/Trending2'
import {Link} from '@/components/Link/Link'
import {useAnalytics} from '@/state/analytics/analytics'
import {useTrendingConfig} from '@/state/people/queries/graph/service-config'
import {useTrendingSettings, useTrendingTopics} from '@/state/search/queries/trending'
import {StripRow} from './StripRow'

/** Among the posts: what many people write about now. */
export function TrendingInterstitial() {
  const {enabled} = useTrendingConfig()
  const {trendingDisabled} = useTrendingSettings()
  // The topics are a component of their own so that their query hook is not called from here while
  // either switch is off.
  return enabled && !trendingDisabled && <Topics />
}

function Topics() {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const {setTrendingDisabled} = useTrendingSettings()
  // Loading, failure and an empty answer all end as an empty list, so the strip appears only once
  // there are topics, with no placeholders before.
  const topics = useTrendingTopics().data?.topics ?? []
  if (!topics.length) return null
  return (
    <StripRow
      icon={Arrow}
      title={t`People are talking about`}
      hideLabel={t`Hide the topics`}
      question={t`Hide the topics?`}
      onHide={() => setTrendingDisabled(true)}
    >
      {topics.map(({topic, displayName, link}) => (
        <Link
          key={link}
          to={link}
          label={displayName ?? topic}
          size="small"
          color="secondary"
          onPress={() => metric('trendingTopic:click', {context: 'interstitial'})}
        >
          <ButtonText>{displayName ?? topic}</ButtonText>
        </Link>
      ))}
    </StripRow>
  )
}
