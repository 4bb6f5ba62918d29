import {useLingui} from '@lingui/react/macro'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import {Empty} from '@/components/notes/Empty'
import {Bars} from '@/components/studio/charts/Bars'
import {HBar} from '@/components/studio/charts/HBar'
import {HourBars} from '@/components/studio/charts/HourBars'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {countryName} from '@/lib/orders/address-countries'
import {upperFirst} from '@/lib/strings/text'
import type {Share} from '@/lib/studio/api/analytics-reports'
import {percentText} from '@/lib/studio/percent'
import {languageName} from '@/locale/language-names'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useAnalyticsPeriod} from '@/state/studio/period'
import {useAudienceInsightsQuery} from '@/state/studio/queries/analytics/audience'
import {FiguresBody} from '../FiguresBody'
import {Report} from '../Report'

const SHOWN = 5

/** Where the followers are, what they speak and when they are there. */
export function AudienceTab() {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const query = useAudienceInsightsQuery(useAnalyticsPeriod())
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
  nameOf: (code: string) => string
}

function Shares({title, shares, nameOf}: SharesProps) {
  const {i18n} = useLingui()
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
