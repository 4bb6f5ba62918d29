/*
 * Opens the screens at places 0, 2, 4 and on.
 */
import {openHalf} from './screens'

openHalf(0)
