/*
 * Shows the parts of a business as pills with one marked. A press stores the key through
 * setBusinessSection, and currentSection works out from the stored section and the known parts
 * which pill to mark.
 */
import {useLingui} from '@lingui/react/macro'
import {BlockDrawerGesture} from '@/components/sideways/BlockDrawerGesture'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {setBusinessSection, useBusiness} from '@/state/projects/business'
import {type BusinessSections, currentSection} from './sections'

/** The parts of a business, of which one is shown. */
export function Sections({known}: {known: BusinessSections}) {
  const {t} = useLingui()
  const {section} = useBusiness()
  return (
    <BlockDrawerGesture>
      <SiblingPills
        testID="businessSections"
        accessibilityLabel={t`Parts of your business`}
        items={known.sections}
        selectedKey={currentSection(known, section).key}
        onSelect={setBusinessSection}
      />
    </BlockDrawerGesture>
  )
}
