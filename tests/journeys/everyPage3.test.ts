/*
 * Hands visitPages index 3, with the same count of 6.
 */
import { visitPages } from './visits'

visitPages(3, 6)
