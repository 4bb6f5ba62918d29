/*
 * Loads the audience figures for the period chosen in the studio and draws them as bars:
 * countries, languages and hours of the day. `Report` takes the query with what to show while it
 * loads or after it failed, and its child gets the figures. One hint replaces all three charts
 * when none has anything to show; otherwise each chart without figures drops out by itself. The
 * row to the profile's viewers stands outside `Report`, so it does not depend on the query.
 */
import {useLingui} from '@lingui/react/macro'
import {Bars} from '@/components/charts/Bars'
import {HBar} from '@/components/charts/HBar'
import {HourBars} from '@/components/charts/HourBars'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import {Empty} from '@/components/notes/Empty'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio/studio-kit/Loading'
import {Row} from '@/components/studio/studio-kit/Row'
import {Surface} from '@/components/studio/studio-kit/Surface'
import {countryName} from '@/components/trade/address-form/countries'
import type {Share} from '@/lib/api/mirvak/analytics-reports'
import {upperFirst} from '@/lib/strings/text'
import {languageName} from '@/locale/language-names'
import {useAudienceInsightsQuery} from '@/state/queries/analytics/audience'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useAnalyticsPeriod} from '@/state/studio/period'
import {FiguresBody} from '../FiguresBody'
import {percentText} from '../percent'
import {Report} from '../Report'

/**
 * The first ones in the order in which they arrive: nothing is sorted here, so the list has to
 * come with the largest first for these to be the top five.
 */
const SHOWN = 5

/** Where the followers are, what they speak and when they are there. */
export function AudienceTab() {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const query = useAudienceInsightsQuery(useAnalyticsPeriod())
  // Used twice: as the heading that is seen and as the label of the chart.
  const hoursTitle = t`When they are online`
  return (
    <StudioScreen testID="creatorAudience">
      <FiguresBody>
        <Report
          query={query}
          loading={<Loading rows={5} />}
          failed={t`Your audience could not be loaded.`}
        >
          {({countries, languages, hours}) =>
            !countries.length && !languages.length && !hours.some(Boolean) ? (
              <Empty
                icon={Growth}
                sentence={t`Once people follow you, you will see here where they are, and when they are online.`}
              />
            ) : (
              <>
                <Shares
                  title={t`Countries`}
                  shares={countries}
                  nameOf={code => countryName(code, i18n.locale)}
                />
                <Shares
                  title={t`Languages`}
                  shares={languages}
                  nameOf={code => upperFirst(languageName(code, i18n.locale) ?? code, i18n.locale)}
                />
                {hours.some(Boolean) && (
                  <Surface title={hoursTitle}>
                    <HourBars label={hoursTitle} hours={hours} />
                  </Surface>
                )}
              </>
            )
          }
        </Report>
        <Surface>
          <Row
            testID="toProfileViewers"
            title={t`Who looked at your profile`}
            chevron
            onPress={() => navigation.navigate('ProfileViewers')}
          />
        </Surface>
      </FiguresBody>
    </StudioScreen>
  )
}

interface SharesProps {
  title: string
  shares: readonly Share[]
  /**
   * Turns a code into what is read beside the bar. For languages the caller falls back to the code
   * itself where no name is known.
   */
  nameOf: (code: string) => string
}

/**
 * Number and bar measure different things: the number is the share of the whole, the bar is
 * relative to the largest share. With shares of 0.4 and 0.1 the values are 40 and 10 percent,
 * while the bars fill 1 and 0.25 of their width. If all shares are 0, the bars get 0 instead of 0
 * / 0.
 */
function Shares({title, shares, nameOf}: SharesProps) {
  const {i18n} = useLingui()
  // No heading over nothing; it also keeps `Math.max` from an empty list, for which it gives
  // `-Infinity`.
  if (!shares.length) return null
  const largest = Math.max(...shares.map(({share}) => share))
  return (
    <Surface title={title}>
      <Bars>
        {shares.slice(0, SHOWN).map(({code, share}) => (
          <HBar
            key={code}
            label={nameOf(code)}
            value={percentText(i18n, share * 100, 0)}
            share={largest ? share / largest : 0}
          />
        ))}
      </Bars>
    </Surface>
  )
}
