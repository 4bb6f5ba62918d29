import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'
import {Notice} from '@/screens/distribution/kit/Notice'
import {useDistributionMe} from '@/state/distribution/me'
import {syncLocalPeople, useSyncActivity} from '@/state/distribution/sync'

/** Forgets the people on this phone and loads all of them. */
export function LoadAgain() {
  const {t} = useLingui()
  const {data: me} = useDistributionMe()
  const {syncing, hasFailed, progress} = useSyncActivity()
  const label = t`Load everything again`
  return (
    <View style={a.gap_sm}>
      <Button
        label={label}
        size="large"
        color="secondary"
        disabled={syncing || !me}
        onPress={() => void syncLocalPeople(me?.agent.id, {full: true})}
      >
        <ButtonText>
          {syncing && progress
            ? t`${plural(progress, {one: '# person loaded', other: '# people loaded'})}`
            : label}
        </ButtonText>
        {syncing && <ButtonIcon icon={Loader} />}
      </Button>
      {hasFailed && (
        <Notice
          tone="negative"
          message={t`The people could not be loaded. The phone tries again by itself.`}
        />
      )}
    </View>
  )
}
