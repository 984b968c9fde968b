/*
 * Hands visitPages index 2; indexes run from 0 to 5.
 */
import { visitPages } from './visits'

visitPages(2, 6)
